/*
 * Lists the kinds of flying things and gives their names as a single text.
 */
#pragma once

namespace Tovra {

// What flies to a place.
enum class DooberKind {
  Cash,
  Tokins,
  Gems,
  Gears,
  GoalPoints,
  SkillPoints,
  Boosts,
  Inventory,
  Strains,
  Managers,
  EventStrains,
  EventManagers,
  Jars,
  Buds,
  Map,
  ExitEvent,
  Store,
  EventGoals,
  TournamentPoints
};
// Repeats the enumerators in their order, from Cash, 0, to TournamentPoints, 18, so a new kind has
// to be entered in both places.
constexpr auto EnumNames(DooberKind) {
  return "Cash, Tokins, Gems, Gears, GoalPoints, SkillPoints, Boosts, Inventory, Strains, "
         "Managers, EventStrains, EventManagers, Jars, Buds, Map, ExitEvent, Store, EventGoals, "
         "TournamentPoints";
}

}  // namespace Tovra
