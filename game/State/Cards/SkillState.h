#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One node of a skill tree. Its settings are the event's while the player stands in a skill-tree event, so
// ask ActiveSkills for the value that a skill has in the economy.
struct SkillState : BaseNonComponent {
  SkillState() = default;
  explicit SkillState(std::string_view key) : Key(key) {}

  const Engine::Ptr<SkillTreeSetting>& SkillSetting() const;
  std::string_view SkillType() const;
  const Engine::Ptr<SkillUpgradeLevelSetting>& SettingsOfLevel(int level) const;
  const Engine::Ptr<SkillUpgradeLevelSetting>& CurrentLevelSettings() const { return SettingsOfLevel(Level); }
  const Engine::Ptr<SkillUpgradeLevelSetting>& NextLevelSettings() const;
  const Engine::Ptr<SkillUpgradeLevelSetting>& LockedLevelSetting() const { return SettingsOfLevel(1); }
  bool isMaxLevel() const { return !NextLevelSettings(); }
  bool IsUnlocked() const;
  bool CanAffordLevelUp() const;
  bool CanPurchaseUpgrade() const { return CanAffordLevelUp() && IsUnlocked(); }
  bool ShouldAlert() const;
  std::vector<Engine::Ptr<SkillState>> GetConnectedNodes() const;

  // Does not ask whether the node is unlocked. A record that a reset has removed buys nothing.
  bool LevelUp();

  void Fields(Engine::FieldList& f);

  std::string Key;
  int Level = 0;
  int LastUpgradeLevelSeen = 0;
};

}  // namespace Tovra
