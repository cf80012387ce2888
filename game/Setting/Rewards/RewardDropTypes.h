#pragma once

#include <string_view>

// The types of a reward drop, by what its value holds.
namespace Tovra::RewardDropTypes {

// An amount.
inline constexpr std::string_view Gems = "Gems";
inline constexpr std::string_view Buds = "Buds";
inline constexpr std::string_view Tokins = Buds;
inline constexpr std::string_view Gear = "Gear";
inline constexpr std::string_view SkillPoints = "SkillPoints";
inline constexpr std::string_view StrainReward1 = "StrainReward1";
inline constexpr std::string_view StrainReward2 = "StrainReward2";
// A count, a colon and a loot table.
inline constexpr std::string_view Cards = "Card";
inline constexpr std::string_view Cards2 = "Card2";
inline constexpr std::string_view ManagerCards = "ManagerCard";
// A key or a name.
inline constexpr std::string_view Boost = "Boost";
inline constexpr std::string_view Crate = "Crate";
inline constexpr std::string_view Avatar = "Avatar";

}  // namespace Tovra::RewardDropTypes
