#pragma once

#include <limits>

// The bounds of cash and of prices.
namespace Tovra::Money {

inline constexpr double NotForSale = std::numeric_limits<double>::max();
// Below that price, so that no fortune can pay it.
inline constexpr double MostCash = 1e308;

constexpr double Sum(double cash, double amount) {
  return cash + amount > MostCash ? MostCash : cash + amount;
}

// What overflows or is no number is not for sale, and no discount makes a purchase pay the player.
constexpr double SoundPrice(double price) {
  return !(price < NotForSale) ? NotForSale : price > 0 ? price : 0;
}

}  // namespace Tovra::Money
