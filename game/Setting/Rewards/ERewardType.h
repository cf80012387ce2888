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
  StrainCard,
  InventoryStrainCard,
  ManagerCard,
  InventoryManagerCard
};
constexpr auto EnumNames(ERewardType) {
  return "Gems, Tokins, SkillPoints, Gears, Crate, Boost, StrainCard, InventoryStrainCard, ManagerCard, "
         "InventoryManagerCard";
}

}  // namespace Tovra
