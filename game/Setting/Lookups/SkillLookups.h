#pragma once

#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

// The skill trees of the main game and of the live event.
struct SkillLookups {
  static const Engine::Ptr<SkillTreeSetting>& FindSkill(std::string_view key);
  static const Engine::Ptr<SkillTreeSetting>& FindSkillByType(std::string_view skillType,
                                                              std::string_view skillTarget = {});
  static const Engine::Ptr<SkillTreeSetting>& FindEventSkill(std::string_view key);
  static const Engine::Ptr<SkillTreeSetting>& FindEventSkillByType(std::string_view skillType,
                                                                   std::string_view skillTarget = {});
  // The event's while the player stands in a skill-tree event.
  static const Engine::Ptr<SkillTreeSetting>& FindEventOrMainSkill(std::string_view key);

  static const Engine::Ptr<SkillUpgradeLevelSetting>& FindSkillLevel(std::string_view skillKey, int level);
  // Only while the player stands in the event.
  static const Engine::Ptr<SkillUpgradeLevelSetting>& FindEventSkillLevel(std::string_view skillKey,
                                                                          int level);
};

}  // namespace Tovra
