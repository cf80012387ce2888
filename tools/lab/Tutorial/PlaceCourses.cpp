/*
 * Registers lessons on renovation, power stations, Mars and the first events, each with a function
 * that makes its lesson due. Each builds the business first and then opens countries or sets times
 * in the state. What several lessons need is in two helpers, one for rich countries and one for a
 * player with a second town.
 */
#include "bench/samples/Furnishing.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Tutorial/Course.h"

// The lessons on what is new, far away or on for a few days.
namespace Tools::Lab {
namespace {

using Played = ::Bench::PlayedGame;

// Far beyond any 64-bit integer, so it has to stay a floating-point number.
constexpr double Fortune = 1e60;

// All countries up to this one are open, and rich.
void OpenCountries(std::initializer_list<const char*> countries) {
  // Only the countries named are opened: "7" alone would leave 1 to 6 as they are, which is why
  // the courses list them all.
  for (const char* id : countries) {
    const auto country = State().FindOrCreateCountryState(id);
    country->IsUnlocked = true;
    country->SetCash(Fortune);
  }
}

void OpenSecondTown(Played& played) {
  ::Bench::BuildBusiness({.LocationId = "2", .Rooms = 2, .Level = 25});
  ::Bench::Furnish(played, {.Rooms = 2, .Level = 40});
}

const CourseRegistration PlaceCourses{
    {.Lesson = "RenovateTutorialManager",
     .Prepare =
         [](Played& played) {
           ::Bench::Furnish(played, {.Rooms = 3, .Level = 40});
           OpenCountries({"1"});
         }},
    {.Lesson = "PostRenovateTutorialManager",
     // The fourth room comes with a renovation.
     .Prepare =
         [](Played& played) {
           ::Bench::Furnish(played, {.Rooms = 4, .Level = 40});
           // The present time makes the renovation one that has just taken place.
           State().Totals->LastRenovationTime = Tovra::TimeManager::Time();
         }},
    {.Lesson = "PowerStationTutorial",
     .Prepare =
         [](Played& played) {
           ::Bench::Furnish(played, {.LocationId = "11", .Rooms = 2, .Level = 40});
           OpenCountries({"1", "2", "3"});
         },
     .MapOf = "3"},
    // Where enough countries pay for a whole battery.
    {.Lesson = "PowerStationTutorial",
     .Prepare =
         [](Played& played) {
           ::Bench::Furnish(played, {.Rooms = 2, .Level = 40});
           // This course has the same name as the one before it, so "--only PowerStationTutorial"
           // runs both.
           OpenCountries({"1", "2", "3", "4", "5", "6", "7"});
         },
     .MapOf = "7"},
    {.Lesson = "MarsTutorial",
     .Prepare =
         [](Played& played) {
           ::Bench::Furnish(played, {.Rooms = 2, .Level = 40});
           OpenCountries({"1", "2", "3", "4", "5", "6", "7"});
           // Has to come after OpenCountries, which gives the three payers their cash. All of them
           // pay for the generator of country 7, on whose map the lesson begins.
           for (const char* payer : {"1", "2", "3"})
             Tovra::PowerStationManager::TryLevelUpPowerStationGenerator("7", payer);
         },
     .MapOf = "7"},
    {.Lesson = "StarterEventManager", .Prepare = OpenSecondTown},
    {.Lesson = "JoinEventTutorialManager", .Prepare = [](Played& played) {
       OpenSecondTown(played);
       // He has let the first one pass.
       State().Challenges->StarterEventStartTime = 1;
       // Moved to start now, so that there is an event to join whatever date its setting holds.
       Tovra::EventQueries::FindEventSetting("eventGoldRush")->SetStartTimestamp(Tovra::TimeManager::Time());
     }}};

}  // namespace
}  // namespace Tools::Lab
