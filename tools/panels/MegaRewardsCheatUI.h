#pragma once

#include "tools/panels/Panel.h"

namespace Tovra {
class MegaRewardTriggerController;
struct MegaRewardTriggerSubControllerState;
}  // namespace Tovra

namespace Tools::Panels {

// Shows how near each occasion for a partner's offer is, and brings it on.
class MegaRewardsCheatUI final : public Panel {
 public:
  // Each of these changes nothing while there are no mega rewards.
  static void RemoveForceCooldown();
  static void RemoveGlobalCooldown();
  static void RemoveLastTimeShown();

  const char* Title() const override { return "Rewards"; }
  void Draw() override;

 private:
  static Tovra::MegaRewardTriggerSubControllerState* SavedTriggers();
  static void DrawTrigger(Tovra::MegaRewardTriggerController& trigger);
};

}  // namespace Tools::Panels
