#pragma once

#include "engine/Records/Ptr.h"
#include "game/Managers/MegaRewards/TrofeoMegaRewardContentProvider.h"
#include "game/Setting/Forward.h"

namespace Tovra {

struct MegaRewardTriggerState;

// One kind of occasion for mega rewards. Its chance grows with each that brought none.
class MegaRewardTriggerController {
 public:
  MegaRewardTriggerController(EMegaRewardTriggerTypes type, Engine::Ptr<MegaRewardTriggerState> state);

  EMegaRewardTriggerTypes Type() const { return _type; }
  void SetSetting(Engine::Ptr<MegaRewardTriggerSetting> setting) { _setting = std::move(setting); }
  void LoadContent() { _provider.LoadContent(); }
  std::shared_ptr<const MegaRewardContent> GetMegaRewardContent() const {
    return _provider.GetMegaRewardContent();
  }

  float GetCurrentProbability() const;
  // Success is kept until it is confirmed. Without the check nothing is rolled.
  bool ShouldTrigger(bool checkProbability);
  bool IsReadyToShow() { return ShouldTrigger(false) && _provider.HasLoadedContent(); }
  // The next one succeeds.
  void Force() { _cachedTrigger = true; }
  void AddProbability();
  // It has been shown.
  void ConfirmTrigger();
  void ReduceCooldown(double seconds);

 private:
  float Value(float MegaRewardTriggerSetting::*usual, float MegaRewardTriggerSetting::*inTestGroup) const;

  EMegaRewardTriggerTypes _type;
  Engine::Ptr<MegaRewardTriggerState> _state;
  Engine::Ptr<MegaRewardTriggerSetting> _setting;
  TrofeoMegaRewardContentProvider _provider;
  bool _cachedTrigger = false;
};

}  // namespace Tovra
