/*
 * Converts doubles to int, and checks the rounding, both limits of int, and the zero and the log
 * line that a refusal leaves.
 */
#include <gmock/gmock.h>

#include <climits>
#include <cmath>

#include "game/Util/SafeConvert.h"
#include "tests/support/CapturedLog.h"

namespace Tovra::SafeConvert {
namespace {

TEST(SafeConvert, RoundsHalvesToEven) {
  // The last value lies midway between -2147483648 and -2147483649 and goes to the even one,
  // INT_MIN.
  const std::pair<double, int> cases[] = {
      {2.5, 2}, {3.5, 4}, {-2.6, -3}, {2147483647.4, INT_MAX}, {-2147483648.5, INT_MIN}};
  for (const auto& [value, expected] : cases) {
    int result = 0;
    EXPECT_TRUE(ConvertToInt(value, result)) << value;
    EXPECT_EQ(result, expected);
  }
}

TEST(SafeConvert, WhatNoIntHoldsIsReportedAndGivesZero) {
  // 2147483647.5 is a tie as well, but its even neighbour is 2147483648, one more than INT_MAX.
  for (const double value : {3e9, -3e9, 2147483647.5, std::nan("")}) {
    CapturedLog log;
    int result = 7;
    EXPECT_FALSE(ConvertToInt(value, result)) << value;
    EXPECT_EQ(result, 0);
    EXPECT_THAT(log.Lines, testing::ElementsAre(testing::StartsWith("Exception on convert ")));
  }
}

}  // namespace
}  // namespace Tovra::SafeConvert
