#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"

// What a renovation takes and gives.
namespace Tovra {
namespace {

GrowLocationState& Town() { return *BaseComponent::gameState()->CurrentLocationState(); }

bool IsFirstRenovationPaid() {
  const auto& next = Town().NextPrestige();
  return next && Town().ExpansionsAdded > 1 && next->Cost() <= Town().countryState()->Cash();
}

// By now he has found out by himself what it brought.
bool IsRenovationOldNews() {
  constexpr std::int64_t SecondsToFindOut = 7200;
  const std::int64_t last = BaseComponent::gameState()->Totals->LastRenovationTime;
  return Town().PrestigeCount > 0 && TimeManager::TimeSince(last) > SecondsToFindOut;
}

const LessonRegistration RenovationLessons{
    {.Number = 5,
     .Name = "RenovateTutorialManager",
     // In the first town alone.
     .Mark =
         [] {
           return BaseComponent::gameState()->CurrentLocationId == FirstLocationId
                      ? &BaseComponent::gameState()->Guidance->HasCompletedRenovationTutorial
                      : nullptr;
         },
     .IsDue = IsFirstRenovationPaid,
     .IsKnown = [] { return Town().PrestigeCount > 0; },
     .MayOpenVisit = true},
    {.Number = 6,
     .Name = "PostRenovateTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedPostRenovateTutorial>,
     // It explains what is earned, which is nothing until the first table is planted anew.
     .IsDue =
         [] {
           return Town().PrestigeCount > 0 &&
                  GameStateQuery::Instance()->LocationProfitPerSecond(Town().LocationId) >= 1;
         },
     .IsKnown =
         [] {
           // The way out of the garage counts as one.
           return BaseComponent::gameState()->Totals->TotalRenovationCount > 2 || Town().PrestigeCount >= 2 ||
                  IsRenovationOldNews();
         },
     .MayOpenVisit = true,
     .Follows = 5}};

}  // namespace
}  // namespace Tovra
