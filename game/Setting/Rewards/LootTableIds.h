/*
 * Names the loot tables that code compares with a TableId or puts into new lines.
 */
#pragma once

#include <string_view>

// The loot tables that the game knows by name.
namespace Tovra::LootTableIds {

inline constexpr std::string_view Avatar = "avatar";
// These are not the reward type names: the type is "Gems", the table "gems", and the comparison
// heeds case.
inline constexpr std::string_view Gems = "gems";
inline constexpr std::string_view Cash = "cash";
inline constexpr std::string_view SkillPoints = "skillpoints";
// The table of tokins goes by "buds" in the data.
inline constexpr std::string_view Tokins = "buds";
inline constexpr std::string_view Gears = "gears";
inline constexpr std::string_view CommonStrains = "Strains_C";
inline constexpr std::string_view RareStrains = "Strains_R";
inline constexpr std::string_view EpicStrains = "Strains_E";
inline constexpr std::string_view LegendaryStrains = "Strains_L";
inline constexpr std::string_view LegendaryManagers = "Managers_L";

}  // namespace Tovra::LootTableIds
