/*
 * Registers three lessons that all begin in the same event location, reached after joining the
 * event and building its business at level 20.
 */
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "tools/lab/Tutorial/Course.h"

// The lessons of an event that makes concentrates.
namespace Tools::Lab {
namespace {

// Prepare is called with the game alone, so the number of rooms is bound as a template argument.
template <int Rows>
void GoToPresses(::Bench::PlayedGame& played) {
  constexpr const char* Event = "eventPerfume";
  ::Bench::JoinEvent(Event);
  ::Bench::BuildBusiness({.LocationId = Event, .Rooms = Rows, .Level = 20});
  played.TravelTo(Event);
}

const CourseRegistration PressCourses{
    {.Lesson = "Event Concentrate Tutorial", .Prepare = GoToPresses<1>},
    {.Lesson = "Concentrate Extend Tutorial", .Prepare = GoToPresses<1>},
    {.Lesson = "Event Concentrate second Room Tutorial", .Prepare = GoToPresses<2>}};

}  // namespace
}  // namespace Tools::Lab
