/*
 * Lists the kinds of boosts, with their names as one text beside them.
 */
#pragma once

namespace Tovra {

enum class BoosterTypes {
  None,
  Duration,
  Production,
  Automate,
  AddWorker,
  ConveyorSpeed,
  CustomerRate,
  CustomerSpeed,
  SweeperSpeed,
  Profit,
  UpgradeCost,
  TapProduction,
  AddSweeper,
  SuperTap,
  VIPCustomers,
  SuperBuds,
  Restock,
  SuperBottles
};
// The text carries no numbers, so its names must keep the order of the enumerators: a new type
// goes to the same place in both.
constexpr auto EnumNames(BoosterTypes) {
  return "None, Duration, Production, Automate, AddWorker, ConveyorSpeed, CustomerRate, CustomerSpeed, "
         "SweeperSpeed, Profit, UpgradeCost, TapProduction, AddSweeper, SuperTap, VIPCustomers, SuperBuds, "
         "Restock, SuperBottles";
}

}  // namespace Tovra
