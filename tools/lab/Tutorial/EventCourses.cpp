/*
 * Registers the event lessons, each with a function that brings a game to where its lesson is due.
 * They share GoTo, which joins an event and furnishes a room there, and differ in the event and in
 * what the player has done before.
 */
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "game/State/Event/EventState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Tutorial/Course.h"

// The lessons of live events.
namespace Tools::Lab {
namespace {

using Played = ::Bench::PlayedGame;

// A named array, because a template argument may not point to a string literal.
constexpr char Castle[] = "eventCastle";
constexpr char Wedding[] = "eventWedding";
// One that has come round again.
constexpr char Fair[] = "eventFair-1";

template <const char* Event>
void GoTo(Played& played) {
  // Joined first, since the strains to furnish with come from the event's state.
  const Tovra::EventState& event = ::Bench::JoinEvent(Event);
  ::Bench::Furnish(played, {.LocationId = Event, .Rooms = 1, .Level = 5, .Strains = event.StrainsInDeck()});
}

// He knows events, and may skip its welcome.
void ReturnToFair(Played& played) {
  // Set before he joins, so that the game already knows him as experienced when the event begins
  // for him.
  State().Guidance->HasCompletedEventTutorial = true;
  GoTo<Fair>(played);
}

void ReturnToCastle(Played& played) {
  GoTo<Castle>(played);
  // Counted after joining, so that he is in a later session than the one in which he joined.
  State().Account->SessionCount++;
}

const CourseRegistration EventCourses{{.Lesson = "Event Tutorial", .Prepare = GoTo<Castle>},
                                      {.Lesson = "Card Event Tutorial", .Prepare = ReturnToFair},
                                      {.Lesson = "StrainLock Event Tutorial", .Prepare = GoTo<Wedding>},
                                      {.Lesson = "Event Fertilizer Tutorial", .Prepare = GoTo<Wedding>},
                                      {.Lesson = "Event Leaderboard Tutorial", .Prepare = ReturnToCastle},
                                      {.Lesson = "EventSkillTreeTutorialManager", .Prepare = GoTo<Castle>}};

}  // namespace
}  // namespace Tools::Lab
