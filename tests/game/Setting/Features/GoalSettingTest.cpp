/*
 * Checks how goal counts grow with the number of locations and how a discount lowers the points a
 * chest needs.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"

namespace Tovra {
namespace {

TEST(GoalSetting, AsksForMoreWithEveryLocationOnlyWhereItsMultiplierIsAboveOne) {
  const struct {
    float Multiplier;
    int Locations;
    int Least;
    // The base counts 3 and 5 are multiplied by multiplier times locations: 1.5 * 2 gives 9 and
    // 15. The least count goes to the nearest whole number, with 4.5 becoming 4, while the most
    // goes up, with 6.25 becoming 7.
    int Most;
  } cases[] = {{1.5f, 2, 9, 15}, {1.5f, 1, 4, 8}, {1.25f, 1, 4, 7}, {1, 9, 3, 5}};
  for (const auto& expected : cases) {
    auto goal = Engine::Json::Parse<GoalSetting>(R"({"gcmn": 3, "gcmx": 5})");
    goal.LocationMultiplierBase = expected.Multiplier;
    EXPECT_EQ(goal.GoalCountMin(expected.Locations), expected.Least);
    EXPECT_EQ(goal.GoalCountMax(expected.Locations), expected.Most);
  }
}

TEST(GoalRewardScheduleSetting, RoundsItsDiscountedPointsUp) {
  const auto chest = Engine::Json::Parse<GoalRewardScheduleSetting>(R"({"rp": 10})");
  EXPECT_EQ(chest.RequiredPoints(0), 10);
  // 10 * (1 - 0.35) = 6.5, rounded up to 7.
  EXPECT_EQ(chest.RequiredPoints(0.35f), 7);
}

}  // namespace
}  // namespace Tovra
