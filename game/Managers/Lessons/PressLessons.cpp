#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/State/Locations/GrowLocationState.h"

// What the machines of an event that makes concentrates do. They greet the player there, and what all events
// with cards have in common follows when he has had a minute to look around.
namespace Tovra {
namespace {

template <bool SavedEvent::*Mark>
bool* AtPresses() {
  return EventManager::CurrentKind().MakesConcentrates ? AtEvent<Mark>() : nullptr;
}

bool HasSeenFirstPress() {
  return EventManager::CurrentLocationEventState()->ConcentrateFirstRoomTutorialSeen;
}
bool IsNever() { return false; }

const LessonRegistration PressLessons{
    {.Number = 22,
     .Name = "Event Concentrate Tutorial",
     .Mark = AtPresses<&SavedEvent::ConcentrateFirstRoomTutorialSeen>,
     .IsDue = [] { return true; },
     .IsKnown = IsNever,
     .IsWelcome = true},
    {.Number = 22,
     .Name = "Concentrate Extend Tutorial",
     .Mark = AtPresses<&SavedEvent::HasSeenTutorial>,
     .IsDue = HasSeenFirstPress,
     .IsKnown = IsNever,
     .IsWelcome = true},
    {.Number = 23,
     .Name = "Event Concentrate second Room Tutorial",
     .Mark = AtPresses<&SavedEvent::ConcentrateSecondRoomTutorialSeen>,
     .IsDue =
         [] {
           return HasSeenFirstPress() &&
                  BaseComponent::gameState()->CurrentLocationState()->ExpansionsAdded > 0;
         },
     .IsKnown = IsNever}};

}  // namespace
}  // namespace Tovra
