#pragma once

namespace Tovra {

// What a reward consists of.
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

}  // namespace Tovra
