#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"

// What the machines of an event that makes concentrates do.
namespace Tovra {
namespace {

template <bool SavedEvent::*Mark>
bool* AtPresses() {
  if (!EventManager::CurrentKind().MakesConcentrates) return nullptr;
  EventState& event = *EventManager::CurrentLocationEventState();
  return event.HasJoinedEvent() && !event.HasEventEnded() ? &(event.*Mark) : nullptr;
}

bool IsNever() { return false; }

const LessonRegistration PressLessons{
    {.Number = 22,
     .Name = "ConcentrateTutorialManager",
     .Mark = AtPresses<&SavedEvent::ConcentrateFirstRoomTutorialSeen>,
     .IsDue = [] { return true; },
     .IsKnown = IsNever,
     .IsWelcome = true},
    {.Number = 23,
     .Name = "ConcentrateSecondRoomTutorialManager",
     .Mark = AtPresses<&SavedEvent::ConcentrateSecondRoomTutorialSeen>,
     .IsDue =
         [] {
           return EventManager::CurrentLocationEventState()->ConcentrateFirstRoomTutorialSeen &&
                  BaseComponent::gameState()->CurrentLocationState()->ExpansionsAdded > 0;
         },
     .IsKnown = IsNever}};

}  // namespace
}  // namespace Tovra
