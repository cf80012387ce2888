/*
 * Keeps the life of a started routine and the count of live ones in step. Returning, failing and
 * being stopped all end in Stop, which acts once.
 */
#include "engine/Routines/RunningRoutine.h"

#include <string>

#include "engine/Core/Counters.h"
#include "engine/Core/Guarded.h"

namespace Engine {
namespace {

auto StartedAt(const std::source_location& place) {
  return [&place] { return std::string("a routine started by ") + place.function_name(); };
}

}  // namespace

// _innermost is declared before _routine, so the frame is read before the move empties the
// parameter.
RunningRoutine::RunningRoutine(Routine<> routine, Kind kind, std::source_location place)
    : _innermost(routine.Frame()), _routine(std::move(routine)), _kind(kind), _place(place) {
  Counters::Live.Routines++;
}

void RunningRoutine::Stop() {
  if (!IsAlive()) return;
  EndLife();
  Detach();
  Counters::Live.Routines--;
}

void RunningRoutine::Finish() {
  Stop();
  // Rethrows a failure stored in the frame, so that Guarded meets it.
  Guarded(StartedAt(_place), [this] { _routine.await_resume(); });
}

bool RunningRoutine::ConditionHolds() {
  bool holds = false;
  if (!Guarded(StartedAt(_place), [&] { holds = _wait.Holds(_wait.Awaiter); })) Stop();
  return holds && IsAlive();
}

}  // namespace Engine
