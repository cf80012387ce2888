/*
 * Lists the kinds of crate, their names as text, and a test for the manager crates.
 */
#pragma once

namespace Tovra {

// The kinds of crate.
enum class CrateSkinType {
  Crate1,
  Crate2,
  Crate3,
  Crate4,
  Crate5,
  Crate6,
  Trophy1,
  Trophy2,
  Trophy3,
  Trophy4,
  Manager1,
  Manager2,
  GoalCrate1,
  GoalCrate2,
  GoalCrate3,
  GoalCrate4,
  GoalCrate5,
  GoalCrate6,
  GoalCrate7,
  EventCrate1,
  EventCrate2,
  EventCrate3,
  EventCrate4,
  EventCrate5,
  FreeVaultCrate,
  PremiumVaultCrate
};
// The names stand in the same order as the enumerators, so a kind added, moved or renamed above
// needs the same change at the same place here.
constexpr auto EnumNames(CrateSkinType) {
  return "Crate1, Crate2, Crate3, Crate4, Crate5, Crate6, Trophy1, Trophy2, Trophy3, Trophy4, Manager1, "
         "Manager2, GoalCrate1, GoalCrate2, GoalCrate3, GoalCrate4, GoalCrate5, GoalCrate6, GoalCrate7, "
         "EventCrate1, EventCrate2, EventCrate3, EventCrate4, EventCrate5, FreeVaultCrate, "
         "PremiumVaultCrate";
}

constexpr bool IsManagerCrate(CrateSkinType type) {
  return type == CrateSkinType::Manager1 || type == CrateSkinType::Manager2;
}

}  // namespace Tovra
