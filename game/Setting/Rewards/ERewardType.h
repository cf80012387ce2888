#pragma once

namespace Tovra {

// Every kind of reward. What the game knows of each stands in RewardKind.cpp.
enum class ERewardType {
  Gems,
  Tokins,
  SkillPoints,
  Gears,
  Crate,
  Boost,
  Avatar,
  StrainCard,
  InventoryStrainCard,
  ManagerCard,
  InventoryManagerCard
};
constexpr auto EnumNames(ERewardType) {
  return "Gems, Tokins, SkillPoints, Gears, Crate, Boost, Avatar, StrainCard, InventoryStrainCard, "
         "ManagerCard, InventoryManagerCard";
}

constexpr bool IsCurrency(ERewardType type) { return type <= ERewardType::Gears; }
constexpr bool IsCard(ERewardType type) { return type >= ERewardType::StrainCard; }
constexpr bool IsStrainCard(ERewardType type) {
  return type == ERewardType::StrainCard || type == ERewardType::InventoryStrainCard;
}

}  // namespace Tovra
