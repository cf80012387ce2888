/*
 * Checks how amounts are written for players and how numbers are rounded, with the borders where
 * the format or the rounding changes.
 */
#include <gmock/gmock.h>

#include <climits>

#include "game/Util/EngineExtensions.h"

namespace Tovra::EngineExtensions {
namespace {

TEST(EngineExtensions, ReadableWritesOneDecimal) {
  // The suffix is chosen before rounding, so 999,999 becomes 1000.0 K and not 1.0 M.
  const std::pair<double, const char*> cases[] = {
      {42, "42 "}, {1000, "1.0 K"}, {999'999, "1000.0 K"}, {123'456'789, "123.5 M"}, {2.5e18, "2.5 aa"}};
  for (const auto& [value, text] : cases) EXPECT_EQ(Readable(value), text);
  // Amounts below the minimum of 100,000 are written out without a suffix.
  EXPECT_EQ(Readable(12'345, 1, true, 100'000), "12345");
  EXPECT_EQ(SuffixOnly(12'345), "K");
  EXPECT_EQ(SuffixOnly(12'345, 1, true, 100'000), "");
}

TEST(EngineExtensions, ReadableWithDecimalsKeepsTheDecimalsOfSmallAmounts) {
  // 100.4 loses its decimals and gains a blank, while -0.001 rounds to "0" without a sign.
  const std::pair<double, const char*> cases[] = {
      {0, "0"},     {0.25, "0.25"},  {1.5, "1.5"},    {2, "2"},       {12.346, "12.35"},
      {100, "100"}, {100.4, "100 "}, {1234, "1.2 K"}, {-1.5, "-1.5"}, {-0.001, "0"}};
  for (const auto& [value, text] : cases) EXPECT_EQ(ReadableWithDecimals(value), text);
  EXPECT_EQ(ReadableWithDecimals(1234, 2, false), "1.23K");
}

TEST(EngineExtensions, RoundTakesHalvesToEvenAndLeavesHugeAmountsAlone) {
  EXPECT_EQ(Round(0.25), 0.2);
  EXPECT_EQ(Round(0.75), 0.8);
  EXPECT_EQ(Round(-2.5, 0), -2);
  EXPECT_EQ(Round(1.23456, 3), 1.235);
  // Scaling this value by ten would overflow a double, so it has to come back unchanged.
  EXPECT_EQ(Round(1.7e308), 1.7e308);
}

TEST(EngineExtensions, RoundToNearestTakesHalvesToEvenAndNeverOverflows) {
  // 25 and 35 lie halfway and go to the even tens, 20 and 40. A step of 0 changes nothing, and
  // INT_MAX stays because 2147484000 does not fit an int.
  const int cases[][3] = {{25, 10, 20},   {35, 10, 40}, {26, 10, 30},
                          {-25, 10, -20}, {7, 0, 7},    {INT_MAX, 1000, INT_MAX}};
  for (const auto& [number, nearest, rounded] : cases)
    EXPECT_EQ(RoundToNearest(number, nearest), rounded) << number;
}

}  // namespace
}  // namespace Tovra::EngineExtensions
