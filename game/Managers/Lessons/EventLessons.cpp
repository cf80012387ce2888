#include "game/Economy/Prospect.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventGifts.h"
#include "game/State/Locations/GrowLocationState.h"

// What live events have to explain. Each kind greets the player in a way of its own.
namespace Tovra {
namespace {

EventState& Visited() { return *EventManager::CurrentLocationEventState(); }

bool IsAlways() { return true; }
bool IsUnknown() { return false; }

bool* MarkOfWelcome(std::string_view name) {
  return EventManager::CurrentKind().Welcome == name ? AtEvent<&SavedEvent::HasSeenTutorial>() : nullptr;
}

const LessonRegistration EventLessons{
    {.Number = 10,
     .Name = "Event Tutorial",
     .Mark = [] { return MarkOfWelcome("Event Tutorial"); },
     .IsDue = IsAlways,
     .IsKnown = IsUnknown,
     .IsWelcome = true},
    {.Number = 11,
     .Name = "Event Fertilizer Tutorial",
     .Mark = []() -> bool* {
       const auto mark = AtEvent<&SavedEvent::HasSeenFertilizerTutorial>();
       return mark && EventGifts::BoostOf(Visited()) ? mark : nullptr;
     },
     // With a single table there is hardly anything to see, and what other lessons unlock goes first. A gift
     // wants to be felt.
     .IsDue =
         [] {
           return Visited().HasCompletedTutorials() && Visited().locationState()->AssignedPlotCount() >= 2 &&
                  Prospect::OfBoost(*Visited().locationState(), *EventGifts::BoostOf(Visited())).Gain > 0;
         },
     .IsKnown = [] { return ConsumableBoostManager::ActiveGrowthMultiplier(Visited().Key) > 1; },
     .Give = [] { EventGifts::GiveBoost(Visited()); }},
    {.Number = 14,
     .Name = "Event Leaderboard Tutorial",
     .Mark = []() -> bool* {
       const auto mark = AtEvent<&SavedEvent::HasSeenLeaderboardTutorial>();
       return mark && Visited().IsTournamentEvent() ? mark : nullptr;
     },
     // The first visit has enough to tell.
     .IsDue =
         [] {
           return Visited().EventSessionNumber() > 1 && Visited().HasCompletedTutorials() &&
                  EventManager::ActiveEventLeaderboardState();
         },
     .IsKnown = [] { return Visited().EventTournamentViewCount > 0; }},
    {.Number = 20,
     .Name = "Card Event Tutorial",
     .Mark = [] { return MarkOfWelcome("Card Event Tutorial"); },
     .IsDue = IsAlways,
     .IsKnown = IsUnknown,
     .IsWelcome = true},
    {.Number = 21,
     .Name = "EventSkillTreeTutorialManager",
     .Mark = []() -> bool* {
       return EventManager::CurrentKind().HasOwnSkillTree ? AtEvent<&SavedEvent::HasSeenSkillTutorial>()
                                                          : nullptr;
     },
     .IsDue = [] { return Visited().HasSeenTutorial; },
     .IsKnown = [] { return Visited().TotalSkillPointsSpent > 0; },
     .Give = [] { EventGifts::GiveSkillPoints(Visited()); },
     // The event's vault and its leaderboard wait for it.
     .IsWelcome = true},
    {.Number = 24,
     .Name = "StrainLock Event Tutorial",
     .Mark = [] { return MarkOfWelcome("StrainLock Event Tutorial"); },
     .IsDue = IsAlways,
     .IsKnown = IsUnknown,
     .IsWelcome = true}};

}  // namespace
}  // namespace Tovra
