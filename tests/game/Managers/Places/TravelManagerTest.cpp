/*
 * Checks the journey between locations from the fade of the travel screen to the arrival, with its
 * downloads, failures and replacements. Go starts a travel and runs enough frames for it to finish
 * unless the fade or the catalogue holds it up. ExpectToRestAt then compares the saved location,
 * the country and location art and the travel screen, which must agree whether the travel
 * succeeded or not. The fake catalogue steers the downloads: keys in Unknown fail, and keys in
 * Stalled stay unfinished until they are taken out.
 */
#include "game/Core/GameEvents.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"
#include "tests/support/FakeCatalogue.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct TravelManagerTest : SmallWorldTest {
  void Settle() { RunFrames(12); }
  void Go(std::string_view locationId, bool checkForTimeout = false) {
    // Only the list of screens starts afresh; service calls pile up over several travels unless a
    // test clears them.
    screens.Seen.clear();
    travel.TravelTo(locationId, checkForTimeout);
    Settle();
  }
  void ExpectToRestAt(std::string_view locationId, std::string_view countrySkin,
                      std::string_view locationSkin) {
    EXPECT_EQ(state->CurrentLocationId, locationId);
    EXPECT_EQ(CountrySkinManager::Instance()->CurrentCountrySkin()->CountryId, countrySkin);
    EXPECT_EQ(LocationSkinManager::CurrentLocationSkin()->Object().Name(), locationSkin);
    EXPECT_FALSE(travel.IsTraveling());
    EXPECT_EQ(screens.TravelScreen, "");
  }

  FakeCatalogue catalogue;
  TravelManager& travel = *TravelManager::Instance();
};

TEST_F(TravelManagerTest, ThePlayerArrivesBehindTheTravelScreenOnceItHasFadedIn) {
  std::vector<std::string> heard;
  GameEvents::OnStartTravelTo.Subscribe(listener,
                                        [&](const std::string& id) { heard.push_back("to " + id); });
  GameEvents::OnBeforeLocationChange.Subscribe(listener,
                                               [&] { heard.push_back("at " + state->CurrentLocationId); });
  GameEvents::OnLocationChanged.Subscribe(listener, [&] { heard.push_back(screens.TravelScreen); });
  // Holds the travel screen half faded. The location must not change before the screen covers it.
  screens.IsFading = true;
  Go("6");
  EXPECT_TRUE(travel.IsTraveling());
  EXPECT_EQ(state->CurrentLocationId, "1");

  screens.IsFading = false;
  Settle();
  ExpectToRestAt("6", "2", "6");
  // The start is announced at once, the second event still sees the old location, and the arrival
  // happens while the travel screen is up.
  EXPECT_THAT(heard, ElementsAre("to 6", "at 1", "Town 6"));
  EXPECT_THAT(screens.Seen, ElementsAre("goods settled"));
  EXPECT_THAT(services.Calls, ElementsAre("local save"));
  EXPECT_EQ(Location("1").LastVisitTs, TimeManager::Time());

  Go("6");
  // Travelling to where the player already is saves again but must not overwrite the place he came
  // from.
  EXPECT_EQ(state->Business->PreviousLocationId, "1");
  EXPECT_THAT(screens.Seen, ElementsAre("goods settled"));
  EXPECT_EQ(CountCalls("local save"), 2);
}

TEST_F(TravelManagerTest, UncollectedCashIsPaidAndShownAsIdleIncomeAfterALongTimeAbroad) {
  // A single coin is too little to be paid out. Idle income needs another country and at least 600
  // seconds away: location 2 lies in the same country as 1, and 599 is a second short. In the last
  // case -1 stands for a place without a recorded visit, which must not be read as a very long
  // absence.
  const struct {
    const char* Id;
    double Uncollected;
    int SecondsAway;
    double Paid;
    const char* Seen;
  } cases[] = {{"2", 1, 600, 0, "goods settled"},
               {"2", 40, 600, 40, "15 notes"},
               {"6", 40, 599, 40, "15 notes"},
               {"6", 40, 600, 40, "idle income 40"},
               {"6", 40, -1, 40, "15 notes"}};
  for (const auto& test : cases) {
    SCOPED_TRACE(&test - cases);
    StandAt("1");
    GrowLocationState& destination = Open(test.Id);
    destination.countryState()->SetCash(0);
    destination.UncollectedCash = test.Uncollected;
    destination.LastVisitTs = test.SecondsAway < 0 ? 0 : TimeManager::Time() - test.SecondsAway;
    Go(test.Id);
    EXPECT_EQ(destination.countryState()->Cash(), test.Paid);
    // What is paid leaves the uncollected cash, and what is not paid stays there.
    EXPECT_EQ(destination.UncollectedCash, test.Uncollected - test.Paid);
    EXPECT_EQ(screens.Seen.back(), test.Seen);
  }
}

TEST_F(TravelManagerTest, AFailedTravelLeavesThePlayerWhereHeWasWithTheArtOfThatPlace) {
  // Dresses the starting place first, so there is art for the failed travel to fall back on.
  Go("1");
  services.Calls.clear();
  catalogue.Unknown = {"country_2"};
  Go("6");
  EXPECT_THAT(screens.Seen, ElementsAre("There was a problem traveling to Town 6.  Try again later."));
  ExpectToRestAt("1", "1", "1");
  Go("nowhere");
  ExpectToRestAt("1", "1", "1");
  // Neither failure may save, since the player has not moved.
  EXPECT_THAT(services.Calls, IsEmpty());
}

TEST_F(TravelManagerTest, AReplacedTravelNeitherEndsNorDressesTheNewOne) {
  catalogue.Stalled = {"6", "country_2", "2"};
  Go("6");
  Go("2");
  // Lets the downloads of the first travel finish while the second still waits. They must neither
  // bring the player to 6 nor put on country 2's art.
  catalogue.Stalled = {"2"};
  Settle();
  EXPECT_EQ(state->CurrentLocationId, "1");
  EXPECT_TRUE(travel.IsTraveling());
  catalogue.Stalled.clear();
  Settle();
  ExpectToRestAt("2", "1", "2");
}

TEST_F(TravelManagerTest, AListenerMayTravelOnOrFailOnArrival) {
  GameEvents::OnLocationChanged.Subscribe(listener, [&] {
    // Arriving at 2 starts the next travel from inside the event, and arriving at 6 throws. The
    // error goes to the log, and that travel still ends properly.
    if (state->CurrentLocationId == "6") throw std::runtime_error("broken wall");
    travel.TravelTo("6", false);
  });
  // Stops the second travel halfway, to show that the end of the first has not ended it as well.
  catalogue.Stalled = {"6"};
  Go("2");
  EXPECT_TRUE(travel.IsTraveling());
  catalogue.Stalled.clear();
  Settle();
  ExpectToRestAt("6", "2", "6");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("broken wall")));
}

TEST_F(TravelManagerTest, ARenovationIsCelebratedOnlyAtTheEndOfItsOwnTravel) {
  catalogue.Unknown = {"country_2"};
  // This travel fails, so its celebration has to be dropped and not saved up for the next arrival,
  // which is the plain one to 1.
  travel.PrestigeLocation("6", false, false);
  Settle();
  Go("1");
  EXPECT_THAT(screens.Seen, ElementsAre("goods settled"));
  travel.PrestigeLocation("1", true, false);
  Settle();
  EXPECT_EQ(screens.Seen.back(), "kept 1");
  // The celebration was used up by its own travel and does not come again.
  Go("1");
  EXPECT_THAT(screens.Seen, ElementsAre("goods settled"));
}

TEST_F(TravelManagerTest, ATimeOutGivesTheScreenBackOnceAndTheTravelStillEnds) {
  catalogue.Stalled = {"2"};
  catalogue.Size = 4096;
  // Without the check for a time-out, 31 seconds pass and nothing is reported.
  Go("2", false);
  PassTime(31);
  Settle();
  Go("2", true);
  // The limit is counted from the second travel and must be exceeded: at 30 seconds the screen is
  // still up, and one more takes it down.
  PassTime(30);
  Settle();
  EXPECT_EQ(screens.TravelScreen, "Town 2");
  EXPECT_EQ(screens.TravelProgress, 0.5f);
  PassTime(1);
  Settle();
  EXPECT_THAT(screens.Seen, ElementsAre("map hidden", HasSubstr("problem downloading")));
  EXPECT_EQ(screens.TravelScreen, "");

  // The time-out only gave the screen back. The download goes on, and the player still arrives
  // once it is done, with 31.0 seconds reported.
  catalogue.Stalled.clear();
  Settle();
  ExpectToRestAt("2", "1", "2");
  EXPECT_THAT(services.Calls, Contains("country_download"));
  EXPECT_EQ(std::get<std::string>(services.LastParameters.at("target_location_id")), "2");
  EXPECT_EQ(std::get<std::string>(services.LastParameters.at("time_to_load_secs")), "31.0");
}

TEST_F(TravelManagerTest, AnEventNeedsItsBalanceFileAndNoCountrySkin) {
  Go("1");
  // Without the balance file the travel fails, and the player stays where he was.
  Go("eventA");
  ExpectToRestAt("1", "1", "1");
  EXPECT_THAT(screens.Seen, ElementsAre(HasSubstr("traveling to Fair")));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("Failed to load balance settings for: balanceA")));

  PutEventBalance("Card");
  Go("eventA");
  // The event brings its own location art, while the country art stays that of country 1.
  ExpectToRestAt("eventA", "1", "fairground");
}

TEST_F(TravelManagerTest, ARenovatedTutorialLeadsToTheFirstLocation) {
  StandAt("2");
  // A renovated tutorial is over for good, so the travel is turned to location 1, the tutorial is
  // marked as completed and the detour is logged.
  Location("Tutorial").PrestigeCount = 1;
  Go("Tutorial");
  ExpectToRestAt("1", "1", "1");
  EXPECT_TRUE(state->Guidance->HasCompletedTutorial);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("go back to Tutorial")));
}

}  // namespace
}  // namespace Tovra
