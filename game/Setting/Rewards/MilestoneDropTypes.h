#pragma once

#include <string_view>

// What reaching a milestone may drop.
namespace Tovra::MilestoneDropTypes {

inline constexpr std::string_view Tokin = "Tokin";
inline constexpr std::string_view Gear = "Gear";
inline constexpr std::string_view EventSkillPoint = "EventSkillPoint";
inline constexpr std::string_view Gem = "Gem";
inline constexpr std::string_view LootTable = "LootTable";

}  // namespace Tovra::MilestoneDropTypes
