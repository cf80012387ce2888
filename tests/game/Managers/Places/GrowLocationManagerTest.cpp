/*
 * Checks the unlocking of a single location: the checks before payment, the price, the reports and
 * the save, and the ad boost a new location starts with. The tests call UnlockGrowLocation and
 * then read the cash, the timers or the recorded calls. The last one covers how the next locked
 * location is found, which depends on records and on the country being open.
 */
#include "game/Core/GameEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Time/TimerManager.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using enum EUnlockGrowLocationResult;
using testing::ElementsAre;
using GrowLocationManagerTest = SmallWorldTest;

TEST_F(GrowLocationManagerTest, ALocationIsPaidOnceReportedAndSavedAndThenEarns) {
  // Puts the attribution events into the same list as the service calls, so that one comparison
  // covers the order of both.
  AdjustController::OnCustomAdjustEvent.Subscribe(
      listener, [this](const std::string& name) { services.Calls.push_back(name); });
  // Planted while still locked: the table earns nothing until the location is unlocked.
  Plant("3", 1);
  SetCash("1", 700);
  EXPECT_EQ(locations.CalculateLocationProfitPerSecond("3"), 0);
  EXPECT_EQ(locations.UnlockGrowLocation("3"), SUCCESS);
  // 400 are left and the price is 300, so it is not the cash that refuses the second purchase.
  EXPECT_EQ(locations.UnlockGrowLocation("3"), ERROR);
  EXPECT_EQ(Cash("1"), 400);
  EXPECT_GT(locations.CalculateLocationProfitPerSecond("3"), 0);
  EXPECT_THAT(services.Calls, ElementsAre("unlock_location", "unlock_sea", "full save"));
}

TEST_F(GrowLocationManagerTest, ThePowerStationIsAskedBeforeTheCash) {
  ConfigureWith(R"("powerStationMilestones": [{"pid": "1", "lid": "3", "l": 5, "e": "LOCATION", "v": "3"}])");
  SetCash("1", 199);
  // 199 is too little for location 3 as well, which costs 300, yet the power station is what it
  // reports. Location 2 costs 200 and is one short; 7 lies in a country that is not open.
  const std::pair<const char*, EUnlockGrowLocationResult> cases[] = {
      {"", ERROR}, {"nowhere", ERROR}, {"7", ERROR}, {"3", BLOCKED_BY_POWER_STATION}, {"2", NOT_ENOUGH_CASH}};
  for (const auto& [id, result] : cases) EXPECT_EQ(locations.UnlockGrowLocation(id), result) << id;
  EXPECT_EQ(Cash("1"), 199);
  EXPECT_EQ(GameStateQuery::LocationUnlockedCount(), 1);
}

TEST_F(GrowLocationManagerTest, AFreeLocationRaisesNoCashEvent) {
  SetCash("2", 0);
  // Any cash event fails the test, since a price of zero changes no balance.
  GameEvents::OnCashChanged.Subscribe(listener, [] { ADD_FAILURE(); });
  EXPECT_EQ(locations.UnlockGrowLocation("6"), SUCCESS);
  EXPECT_THAT(services.Calls, ElementsAre("unlock_location", "full save"));
}

TEST_F(GrowLocationManagerTest, ANewLocationGetsTheCountrysFirstAdBoostUnlessTheTimerIsShared) {
  SetCash("1", 500);
  GlobalAdBoostManager::ExtendLocationBoost("1", 600);
  // The longer boost belongs to a location that is still locked. The new one takes the 600 of
  // location 1, the first of the country, not the highest.
  GlobalAdBoostManager::ExtendLocationBoost("3", 900);
  locations.UnlockGrowLocation("2");
  EXPECT_EQ(GlobalAdBoostManager::LocationBoostTimeRemaining("2"), 600);

  JoinGroup("2x_ad_test");
  // With the shared timer, the 900 given to location 3 above no longer count; it shows the common
  // 50.
  TimerManager::Instance()->SetTimeLeft(GlobalAdBoostManager::SharedTimerId, 50);
  EXPECT_EQ(locations.UnlockGrowLocation("3"), SUCCESS);
  EXPECT_EQ(GlobalAdBoostManager::LocationBoostTimeRemaining("3"), 50);
}

TEST_F(GrowLocationManagerTest, TheNextLocationIsTheFirstLockedOneThatHasARecordInAnOpenCountry) {
  // Asking for a location creates its record. 7 has one now, but its country is closed.
  Location("7");
  EXPECT_FALSE(locations.FindNextLockedLocation());
  Location("3");
  EXPECT_EQ(locations.FindNextLockedLocation()->LocationId, "3");
  EXPECT_TRUE(locations.IsLocationNextToUnlockInItsCountry("3"));
  // 2 comes before 3 in the country, so as soon as it has a record it takes the place of the next
  // one.
  Location("2");
  EXPECT_FALSE(locations.IsLocationNextToUnlockInItsCountry("3"));
}

}  // namespace
}  // namespace Tovra
