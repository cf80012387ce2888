/*
 * Registers the two lessons about new places as one static object, built when the program loads.
 * Their conditions capture nothing and read the game state when they are called, so loading needs
 * no saved game. Both marks come from InTown, which gives null at an event or in the garage.
 */
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/CountrySetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

// How the business spreads.
namespace Tovra {
namespace {

constexpr std::string_view SecondTown = "2";

bool CanUnlockNextCountry() {
  // The result can be empty, so it is tested before its Id is read.
  const auto next = CountryManager::FindNextCountryToUnlock();
  return next && CountryManager::IsNextCountryDue() &&
         CountryManager::Instance()->CanUnlockCountry(next->Id) == ECountryUnlockResult::SUCCESS;
}

const LessonRegistration PlaceLessons{
    {.Number = 4,
     .Name = "LocationUnlockedTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedLocationExpandTutorial>,
     .IsDue =
         [] {
           // One expansion here comes first: at 0 the lesson is not due, even if the second town
           // could be unlocked.
           return BaseComponent::gameState()->CurrentLocationState()->ExpansionsAdded >= 1 &&
                  PlaceOffers::CanUnlockGrowLocation(SecondTown) == EUnlockGrowLocationResult::SUCCESS;
         },
     .IsKnown =
         [] {
           const auto& town = BaseComponent::gameState()->FindLocationState(SecondTown);
           return town && town->IsUnlocked;
         },
     .MayOpenVisit = true},
    {.Number = 19,
     .Name = "CountryUnlockTutorial",
     .Mark = InTown<&SavedGuidance::HasCompletedCountryUnlockTutorial>,
     .IsDue = CanUnlockNextCountry,
     .IsKnown =
         [] {
           // Canada alone decides this, while IsDue takes whichever country is next.
           const auto country = CountryManager::FindCountryState(CountryIds::Canada);
           return country && country->IsUnlocked;
         },
     .MayOpenVisit = true}};

}  // namespace
}  // namespace Tovra
