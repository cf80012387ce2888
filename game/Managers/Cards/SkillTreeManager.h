#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"
#include "game/State/Cards/CurrentSkillTree.h"

namespace Tovra {

// The skill tree of the main game. A node has a record from the moment it becomes available.
class SkillTreeManager final : public BaseGameManager<SkillTreeManager> {
 public:
  static const Engine::Ptr<SkillTreeSetting>& FindSkillSettingAtAddress(int row, int column);
  static const Engine::Ptr<SkillState>& FindSkillStateAtAddress(int row, int column);
  static const Engine::Ptr<SkillState>& FindSkillState(std::string_view key);
  static const Engine::Ptr<SkillState>& FindStateBySkillType(std::string_view skillType,
                                                             std::string_view skillTarget = {});
  // The event's while the player stands in a skill-tree event.
  static const Engine::Ptr<SkillState>& FindEventOrMainSkillState(std::string_view key) {
    return CurrentSkillTree::FindSkillState(key);
  }
  static const Engine::Ptr<SkillState>& FindOrCreateSkillState(std::string_view key);
  static bool HasEarnedFirstSkillPoint();

  // Inside an event they are the event's.
  static void AddSkillPoints(int amount, std::string_view source);
  // Gives each node that has become available its record, and announces it.
  static void CheckForUnlockedNodes();
  // Refunds every point and charges nothing.
  static void ResetSkillTree();
  // Once everything is learned, the points that are left become tokins.
  static void ExchangeSparePoints();

  void Started() override;
  void OnConfigReloaded() override { CheckForUnlockedNodes(); }
  void OnBootupCompleted() override;
};

}  // namespace Tovra
