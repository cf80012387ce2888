/*
 * Extends ad boosts through AdBoostExtension and reads the time left back from Ads, to show which
 * locations a country or an event covers and when boosts that are nearly full refuse more.
 */
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/AdBoostExtension.h"
#include "game/State/Locations/CountryState.h"
#include "tests/support/SmallBusinessTest.h"

using namespace Tovra;

namespace {

using Ads = GlobalAdBoostManager;

struct AdBoostExtensionTest : SmallBusinessTest {
  AdBoostExtensionTest() { state->FindOrCreateCountryState("1"); }

  static std::vector<double> Hours() {
    std::vector<double> hours;
    for (const char* place : {"1", "2", "eventA"})
      hours.push_back(Ads::LocationBoostTimeRemaining(place) / 3600);
    return hours;
  }
};

// A video adds an hour to about 8, and needs more than one of room.
TEST_F(AdBoostExtensionTest, EveryOpenLocationThatHasRoomIsExtendedAndWhereNoneHasNothingChanges) {
  Ads::ExtendLocationBoost("1", 6.5 * 3600);
  EXPECT_TRUE(AdBoostExtension::Extend("1"));
  EXPECT_THAT(Hours(), testing::ElementsAre(7.5, 1, 0));
  // Two locations gained an hour, yet the country counts one boost: the count goes by extension,
  // not by location.
  EXPECT_EQ(state->FindCountryState("1")->TotalCountryBoostCount, 1);

  // Now 1 has 7.5 hours and 2 has 1 + 6 = 7, which leaves 0.5 and exactly 1 of room. Exactly an
  // hour is not enough, so the whole extension is refused.
  Ads::ExtendLocationBoost("2", 6 * 3600);
  EXPECT_FALSE(AdBoostExtension::IsPossible("1"));
  EXPECT_FALSE(AdBoostExtension::Extend("1"));
  EXPECT_THAT(Hours(), testing::ElementsAre(7.5, 7, 0));
}

// Wherever the player stands, it is the place that the screen shows.
TEST_F(AdBoostExtensionTest, AnEventAndACountryNeverExtendEachOther) {
  StandAt("eventA");
  EXPECT_TRUE(AdBoostExtension::Extend("1"));
  EXPECT_THAT(Hours(), testing::ElementsAre(1, 1, 0));
  StandAt("1");
  EXPECT_TRUE(AdBoostExtension::Extend("eventA"));
  EXPECT_THAT(Hours(), testing::ElementsAre(1, 1, 1));
}

}  // namespace
