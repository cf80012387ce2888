#pragma once

namespace Tovra {

// The departments of the store, which other screens lead to by name. Resources are what a business runs on:
// boosts, cash and tokins.
enum class PopupStoreTabs {
  Home,
  Crates,
  Boosts,
  Gems,
  Tokins,
  Cash,
  DailyDeals,
  ManagerCrates,
  Resources,
  Offers
};
constexpr auto EnumNames(PopupStoreTabs) {
  return "Home, Crates, Boosts, Gems, Tokins, Cash, DailyDeals, ManagerCrates, Resources, Offers";
}

}  // namespace Tovra
