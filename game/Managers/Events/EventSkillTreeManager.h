#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The skill tree of a live event: the records are those of the event that the player has joined, the nodes
// and tunables those of the event in which the player stands.
class EventSkillTreeManager final : public BaseGameManager<EventSkillTreeManager> {
 public:
  static const Engine::Ptr<EventState>& eventState();
  static const Engine::Ptr<EventSetting>& eventSetting();

  static const Engine::Ptr<SkillTreeSetting>& FindSkillSettingAtAddress(int row, int column);
  static const Engine::Ptr<SkillState>& FindSkillStateAtAddress(int row, int column);
  static const Engine::Ptr<SkillState>& FindSkillState(std::string_view key);
  // Of the live event, wherever the player stands.
  static const Engine::Ptr<SkillState>& FindStateBySkillType(std::string_view skillType,
                                                             std::string_view skillTarget = {});
  // Missing while no event is joined.
  static const Engine::Ptr<SkillState>& FindOrCreateSkillState(std::string_view key);

  static bool CanAffordNodeUpgrade();
  static bool HasEarnedFirstSkillPoint();
  static int SkillPointsPerMilestone() { return GetEventSettingInt("skillPointsPerMilestone", 0); }
  static int GemCostPerSkillPoint() { return GetEventSettingInt("gemCostPerSkillPoint", 40); }
  static int SkillTreeResetGemCost() { return GetEventSettingInt("skillTreeResetGemCost", 0); }

  // Gives each node that has become reachable its record, and announces it.
  static void CheckForUnlockedNodes();
  // Refunds every point and charges nothing.
  static void ResetSkillTree();

  void Created() override;
  void OnConfigReloaded() override { CheckForUnlockedNodes(); }

 private:
  static int GetEventSettingInt(std::string_view name, int fallback);
};

}  // namespace Tovra
