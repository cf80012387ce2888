/*
 * Checks how countries are bought, which one is offered next, and how the profit and waiting cash
 * of their locations are added up. The tests drive the shared CountryManager and read the saved
 * state, or the recorded service calls where the order of reporting and saving matters. Locations
 * 1 to 3 belong to country 1, 6 to 8 to country 2 and 9 to country 3, so opening a location is
 * also how a test opens a country.
 */
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using enum ECountryUnlockResult;
using testing::ElementsAre;

struct CountryManagerTest : SmallWorldTest {
  CountryManager& countries = *CountryManager::Instance();
};

TEST_F(CountryManagerTest, ACountryIsPaidOnceInTheCashOfAnotherAndOpensItsFirstLocation) {
  SetCash("1", 4999);
  SetCash("2", 9000);
  // Country 2 costs 5000 of country 1's cash, so 4999 is one short and the 9000 in country 2 do
  // not help.
  EXPECT_EQ(countries.UnlockCountry("2"), NOT_ENOUGH_CASH);
  EXPECT_EQ(countries.UnlockCountry("Atlantis"), ERROR);
  SetCash("1", 11000);
  EXPECT_EQ(countries.UnlockCountry("2"), SUCCESS);
  // The 6000 left would pay for it again, so the refusal comes from the country being open and not
  // from the price.
  EXPECT_EQ(countries.UnlockCountry("2"), ERROR);
  EXPECT_EQ(Cash("1"), 6000);
  EXPECT_EQ(Cash("2"), 9000);
  EXPECT_THAT(ValuesOf(countries.FindUnlockedLocationsInCountry("2"), &GrowLocationState::LocationId),
              ElementsAre("6"));
  // The later locations have a record although they are still locked; only the first one is
  // opened.
  EXPECT_TRUE(state->FindLocationState("8"));
  EXPECT_EQ(countries.FindFirstLockedLocationInCountry("2")->LocationId, "7");
  // The refused attempts leave no call behind, and the one save follows both reports, so it holds
  // the country together with its location.
  EXPECT_THAT(services.Calls, ElementsAre("unlock_country", "unlock_location", "full save"));
}

TEST_F(CountryManagerTest, ACountryIsSavedThoughItsFirstLocationStillWaitsForPower) {
  // The milestone keeps location 9, the first of country 3, locked until the power station allows
  // it. The purchase succeeds all the same, only without "unlock_location".
  ConfigureWith(R"("powerStationMilestones": [{"pid": "3", "lid": "9", "l": 1, "e": "LOCATION", "v": "9"}])");
  SetCash("2", 7000);
  EXPECT_EQ(countries.UnlockCountry("3"), SUCCESS);
  EXPECT_FALSE(state->FindLocationState("9")->IsUnlocked);
  EXPECT_THAT(services.Calls, ElementsAre("unlock_country", "full save"));
}

TEST_F(CountryManagerTest, ACountryThatIsSwitchedOffIsOfferedOnlyWhileItHasNoRecord) {
  EXPECT_EQ(countries.FindNextCountryToUnlock()->Id, "2");
  EXPECT_EQ(countries.FindLastUnlockedCountry()->CountryId, "1");
  Open("6");
  EXPECT_EQ(countries.FindNextCountryToUnlock()->Id, "3");
  // A record is enough to end the offer, even with no location open.
  countries.FindOrCreateCountryState("3");
  EXPECT_FALSE(countries.FindNextCountryToUnlock());
  // Country 3 now has an open location and still does not count as the last unlocked one, because
  // it is switched off.
  Open("9");
  EXPECT_EQ(countries.FindLastUnlockedCountry()->CountryId, "2");
}

TEST_F(CountryManagerTest, LocationsAreSummedAndRankedWithTiesInTheCountrysOrder) {
  EXPECT_FALSE(countries.CalculateMinAndMaxProfitInCountry("2"));
  countries.FindOrCreateCountryState("2");
  // A country with a record but no open location yields a range with empty ids, unlike the missing
  // record above, which yields none.
  EXPECT_EQ(countries.CalculateMinAndMaxProfitInCountry("2")->MaxProfitLocationId, "");
  // Opened in reverse, so the tie between 7 and 8 cannot be settled by the order of opening. At 10
  // per level they earn 20, 20 and 10, together 50.
  for (const auto& [id, level] : {std::pair("8", 2), {"7", 2}, {"6", 1}}) {
    Open(id).UncollectedCash = level;
    Plant(id, 1, level);
  }

  const auto range = *countries.CalculateMinAndMaxProfitInCountry("2");
  EXPECT_EQ(std::tie(range.MinProfit, range.MinProfitLocationId, range.MaxProfit, range.MaxProfitLocationId),
            std::tuple(10, "6", 20, "7"));
  EXPECT_EQ(countries.CalculateCountryGenerationPerSecond("2"), 50);
  // What waits where the player stands comes by itself.
  StandAt("7");
  EXPECT_EQ(countries.CalculateUncollectedCashInCountry("2"), 5);
  // Of the 2 + 2 + 1 that wait, the 2 at location 7 are left out because the player stands there.
  EXPECT_EQ(countries.CalculateCashToCollect("2"), 3);
  EXPECT_THAT(ValuesOf(countries.FindUnlockedLocationsInCountryOrderedByProfitPerSecond("2"),
                       &GrowLocationState::LocationId),
              ElementsAre("7", "8", "6"));
}

TEST_F(CountryManagerTest, TheNextCountryIsDueOnceNoTownOfTheLastOneCostsLess) {
  EXPECT_FALSE(countries.IsNextCountryDue());
  Open("2");
  const auto town = GameSettingsManager::FindLocation("3");
  for (const bool isDearer : {false, true}) {
    // Country 2 costs 5000. A town at the same price still comes first; from 5001 on the country
    // is due.
    town->SetUnlockCost(isDearer ? 5001 : 5000);
    EXPECT_EQ(countries.IsNextCountryDue(), isDearer);
  }
  // The town is cheap again, but once opened it no longer holds the country back.
  town->SetUnlockCost(300);
  Open("3");
  EXPECT_TRUE(countries.IsNextCountryDue());
}

TEST_F(CountryManagerTest, WaitingCashIsWorthATapFromHalfAMinutesIncomeOn) {
  EXPECT_FALSE(countries.HasEnoughUncollectedCash("2"));
  Open("6");
  // Open but without tables: zero cash against zero income must not count as enough.
  EXPECT_FALSE(countries.HasEnoughUncollectedCash("2"));
  Plant("6", 1, 2);
  // Two levels earn 20 a second, so half a minute is 600 and 599 is just too little.
  for (const double cash : {599, 600}) {
    Location("6").UncollectedCash = cash;
    EXPECT_EQ(countries.HasEnoughUncollectedCash("2"), cash == 600);
  }
}

}  // namespace
}  // namespace Tovra
