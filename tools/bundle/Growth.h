#pragma once

#include <charconv>
#include <cmath>
#include <iterator>

// The law by which prices and yields grow from the first table of the first town to the last one on Mars. A
// tier is a factor of 256 in price, one row of tables.
namespace Tools::Growth {

// To so many digits.
inline double Round(double value, int digits) {
  char text[32];
  const auto end = std::to_chars(text, std::end(text), value, std::chars_format::scientific, digits - 1).ptr;
  std::from_chars(text, end, value);
  return value;
}

// On every price and income, so that a new country does not throw anybody back to single coins.
inline double ExchangeRate(int country) { return std::pow(1000, country - 1); }

// Of whatever opens once a tier is reached: towns, renovations, tickets.
inline double GatePrice(int country, double tier) {
  return Round(4e6 * ExchangeRate(country) * std::pow(256, tier), 2);
}

// Four times the cash buys 2.6 times the output, in tables and rooms alike, so that none becomes pointless.
struct Town {
  // More than the 2 of a renovation a tier, so that a new town is worth its price.
  double TownFactor() const { return std::pow(2.4, Tier); }
  double Price() const { return ExchangeRate(Country) * std::pow(256, Tier); }
  double Yield() const { return ExchangeRate(Country) * std::pow(45.7, Tier) * TownFactor() * Output; }

  // Few tables to a row are large ones, and the row comes out the same.
  double TablePrice(int index, int perRow) const {
    return 6 * std::pow(4, (index - 1) * 4.0 / perRow) * Price();
  }
  double TableUnlockPrice(int index, int perRow) const { return Round(10 * TablePrice(index, perRow), 2); }
  double RowPrice(int firstTable, int perRow) const { return 2 * TableUnlockPrice(firstTable, perRow); }
  // Better strains, each town's are worth more than the last one's, make up for what is taken off here.
  double TableYield(int index, int perRow) const {
    const double strains = Id == 1 ? 1 : 1.7 * std::pow(1.08, Id - 1);
    return 12 * 4.0 / perRow * std::pow(2.6, (index - 1) * 4.0 / perRow) * Yield() / strains;
  }

  int Id = 1;
  int Country = 1;
  double Tier = 0;
  double Output = 1;
};

// Of bottler and shop. Their yield grows evenly up to level 24, then by a share of itself.
inline constexpr double RoomLevelPrice = 4.2;
inline constexpr double RoomPriceStep = 1.1;
inline constexpr double RoomYield = 15;
inline constexpr double LateRoomYield = 150.6;
inline constexpr double LateRoomYieldStep = 1.0388;

inline constexpr double GoldenTableFactor = 43;

}  // namespace Tools::Growth
