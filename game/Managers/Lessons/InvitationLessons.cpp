/*
 * Registers the two lessons that lead from the town to live events, one for the starter event and
 * one for the others. Both look at the current occasion and part ways at IsStarterEvent, so they
 * are not due for the same event. The first opens Feature::Events, which has to be open before the
 * second can be due.
 */
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/TheGame.h"

// The ways to live events.
namespace Tovra {
namespace {

using Occasion = EventOccasion::Kind;

// Before the player is drawn for the test that may decide about it, nobody knows.
bool HasBeenPassedOver() {
  // Asked too early, it would set a mark that stays, and the player would miss the starter event
  // for good.
  return TestGroupManager::HasCheckedForAssignments() && !EventManager::IsPlayerEligibleForStarterEvent();
}

// Whoever has only joined it may still be looking for the way.
bool HasBeenAtFirstEvent() {
  const auto& event = TheGame().Challenges->FindEventState(BaseComponent::defaultSettings().StarterEventId);
  return event && event->GameTimeSpentInEvent > 0;
}

// Any one trace is enough: being at an event now, having had the event tutorial, or a noted
// participation.
bool HasBeenAtAnyEvent() {
  return EventManager::IsCurrentLocationEvent() || TheGame().Guidance->HasCompletedEventTutorial ||
         !TheGame().Challenges->LastEventParticipationID.empty();
}

// These marks do not go through InTown, so both lessons have a place at events as well and can be
// passed over there. That is why each IsDue asks IsInTown itself.
const LessonRegistration InvitationLessons{
    {.Number = 9,
     .Name = "StarterEventManager",
     // It holds back all other events.
     .Mark = [] { return &TheGame().Challenges->HasCompletedStarterEvent; },
     .IsDue =
         [] {
           // Taken once, so that the event and its kind belong to the same moment.
           const EventOccasion now = EventOccasion::Now();
           return IsInTown() && now.Event && now.Event->IsStarterEvent() &&
                  (now.What == Occasion::Open || now.What == Occasion::Joined) &&
                  EventManager::IsPlayerEligible();
         },
     .IsKnown = [] { return HasBeenPassedOver() || HasBeenAtFirstEvent(); },
     .Opens = Feature::Events},
    {.Number = 27,
     .Name = "JoinEventTutorialManager",
     .Mark = [] { return &TheGame().Guidance->HasCompletedJoinEventTutorial; },
     .IsDue =
         [] {
           const EventOccasion now = EventOccasion::Now();
           // Only Open counts here, while the starter lesson also comes to a player who has
           // joined.
           return IsInTown() && now.What == Occasion::Open && !now.Event->IsStarterEvent() &&
                  FeatureManager::IsOpen(Feature::Events) && EventManager::IsPlayerEligible();
         },
     .IsKnown = HasBeenAtAnyEvent}};

}  // namespace
}  // namespace Tovra
