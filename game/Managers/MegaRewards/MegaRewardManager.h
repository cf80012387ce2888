#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/MegaRewards/MegaRewardTriggerController.h"

namespace Tovra {

struct MegaRewardTriggerSubControllerState;

// Offers of an outside partner, which follow some crates, goals and milestones now and then. All occasions
// share one pause, and after a long time without an offer the next brings one for certain.
class MegaRewardManager final : public BaseGameManager<MegaRewardManager> {
 public:
  // The partner is known, the player has come far enough, and nobody has paid to be spared.
  static bool IsAvailable();
  // These are false and missing without a manager.
  static bool IsReadyToShow(EMegaRewardTriggerTypes type);
  static std::shared_ptr<const MegaRewardContent> GetMegaRewardContentForTrigger(
      EMegaRewardTriggerTypes type);
  // Leaves alone one that is not ready.
  static void ShowMegaRewardContentForTrigger(EMegaRewardTriggerTypes type);

  static void SendViewAnalytic(const MegaRewardContent& content, EMegaRewardTriggerTypes type,
                               std::int64_t showTimestamp);
  static void SendClickAnalytic(const MegaRewardContent& content, EMegaRewardTriggerTypes type,
                                std::int64_t showTimestamp);

  // There was an occasion.
  void CheckAndAddProbabilityToTrigger(EMegaRewardTriggerTypes type);
  void PassTime(double seconds);

  const std::vector<std::unique_ptr<MegaRewardTriggerController>>& GetMegaRewardTriggerControllers() const {
    return _triggerControllers;
  }
  // Seconds, and none once the next occasion brings an offer for certain.
  double GetTimeUntilForceTrigger() const;

  void OnBootupCompleted() override;
  void OnConfigReloaded() override;

 private:
  void RefreshTriggerControllers();
  // The partner hears only of players who could be shown an offer.
  void LoadContents();
  MegaRewardTriggerController* Find(EMegaRewardTriggerTypes type) const;
  void Confirm(MegaRewardTriggerController& trigger);

  Engine::Ptr<MegaRewardTriggerSubControllerState> _state;
  std::vector<std::unique_ptr<MegaRewardTriggerController>> _triggerControllers;
};

}  // namespace Tovra
