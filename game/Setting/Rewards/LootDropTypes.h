#pragma once

namespace Tovra {

// What an entry of a loot table drops.
enum class LootDropTypes {
  Gems,
  Cash,
  StrainCard,
  Buds,
  Gears,
  ConsumableBoost,
  Crate,
  ManagerCard,
  SkillPoints,
  EventToMainTokins,
  Avatar
};
constexpr auto EnumNames(LootDropTypes) {
  return "Gems, Cash, StrainCard, Buds, Gears, ConsumableBoost, Crate, ManagerCard, SkillPoints, "
         "EventToMainTokins, Avatar";
}

}  // namespace Tovra
