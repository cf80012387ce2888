/*
 * Checks the texts that describe a boost and the cash that an instant one is worth, with the
 * minimum rate taken from the fixture's defaults.
 */
#include <gmock/gmock.h>

#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "tests/game/Setting/ConfiguredTest.h"

namespace Tovra {
namespace {

using Engine::Json::Parse;
using ConsumableBoostSettingTest = ConfiguredTest;

TEST_F(ConsumableBoostSettingTest, DescribesItsEffectAtThreeLengths) {
  // 93780 seconds are 86400 + 7200 + 180. The long description stops after two units and drops the
  // 3 minutes.
  const auto growth = Parse<ConsumableBoostSetting>(R"({"t": "GrowthMultiplier", "m": 3, "d": 93780})");
  EXPECT_EQ(growth.ShortestDescription(), "3x Growth");
  EXPECT_EQ(growth.ShortDescription(5), "3x Growth (1d 2h 3m)");
  EXPECT_EQ(growth.Description(5), "3x Growth for 1 day 2 hours");
  // Without "t" the boost is a profit boost.
  EXPECT_EQ(Parse<ConsumableBoostSetting>(R"({"m": 2, "d": 3600})").Description(5), "2x Profit for 1 hour");

  const auto unknown = Parse<ConsumableBoostSetting>(R"({"t": 9, "d": 60})");
  EXPECT_EQ(unknown.BoostName(), "Boost");
  EXPECT_EQ(unknown.Description(5), "0 Cash");
}

TEST_F(ConsumableBoostSettingTest, InstantIncomeIsNeverWorthLessThanTheMinimumRate) {
  const auto hour = Parse<ConsumableBoostSetting>(R"({"t": "InstantIncome", "d": 3600})");
  // A rate of 5 is raised to the configured minimum of 10, giving 10 * 3600; 20 is above it and
  // counts in full.
  EXPECT_EQ(hour.Income(5), 36000);
  EXPECT_EQ(hour.Income(20), 72000);
  EXPECT_EQ(hour.ShortDescription(5), "36.0\u00a0K Cash");
}

}  // namespace
}  // namespace Tovra
