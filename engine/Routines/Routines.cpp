/*
 * Starts routines and timers under an owner and carries them on, in start order, in two passes
 * over one list: ResumeDue for waits on frames, times and conditions, ResumeAtEndOfFrame for the
 * rest. A timer is an ordinary routine that waits and then calls its action, so both go through
 * Run. Passes go by index and entries leave the list in FreeEnded alone, which therefore must not
 * be called from within a pass.
 */
#include "engine/Routines/Routines.h"

#include <algorithm>
#include <string>

#include "engine/Core/Counters.h"
#include "engine/Core/Guarded.h"

namespace Engine {
namespace {

// Sums of frame times fall short of round numbers by a hair, which must not cost a whole frame.
constexpr double TimeTolerance = 1e-6;

Routine<> CallAfter(double seconds, std::function<void()> action) {
  co_await Seconds(seconds);
  action();
}

Routine<> CallEvery(double firstDelay, double period, std::function<void()> action, Routines::Place place) {
  const Clock& clock = Clock::Current();
  const auto describe = [&place] { return std::string("a timer started by ") + place.function_name(); };
  double due = clock.GameTime() + firstDelay;
  while (true) {
    co_await TimeWait<Wait::Kind::GameTime>(due);
    Guarded(describe, action);
    // Counted from the due time, not from now, so lateness does not add up: with a period of 1, a
    // call due at 1 but made at 1.02 is followed by one due at 2.
    due += period;
    // Drops the calls that a long frame has missed: if the call due at 2 comes at 5.5, 3 is
    // already past and the next is due at 6.5.
    if (due <= clock.GameTime()) due = clock.GameTime() + period;
  }
}

}  // namespace

RoutineHandle Routines::Start(const Mortal& owner, Routine<> routine, Place place) {
  const auto kind = RunningRoutine::Kind::Routine;
  return Current().Run(owner, std::make_unique<RunningRoutine>(std::move(routine), kind, place));
}

RoutineHandle Routines::After(const Mortal& owner, double seconds, std::function<void()> action,
                              Place place) {
  Routine<> timer = CallAfter(seconds, std::move(action));
  const auto kind = RunningRoutine::Kind::Timer;
  return Current().Run(owner, std::make_unique<RunningRoutine>(std::move(timer), kind, place));
}

RoutineHandle Routines::Every(const Mortal& owner, double firstDelay, double period,
                              std::function<void()> action, Place place) {
  Routine<> timer = CallEvery(firstDelay, period, std::move(action), place);
  const auto kind = RunningRoutine::Kind::Timer;
  return Current().Run(owner, std::make_unique<RunningRoutine>(std::move(timer), kind, place));
}

void Routines::StopAll(const Mortal& owner, RunningRoutine::Kind kind) {
  owner.ForEachDependent<RunningRoutine>([kind](RunningRoutine& routine) {
    if (routine.kind() == kind) routine.Stop();
  });
}

void Routines::ResumeDue() {
  const Clock& clock = Clock::Current();
  const std::int64_t frame = clock.Frame();
  const auto isDue = [&clock](RunningRoutine& routine) {
    const Wait& wait = routine._wait;
    if (wait.kind == Wait::Kind::Frame) return true;
    if (wait.kind == Wait::Kind::GameTime) return clock.GameTime() + TimeTolerance >= wait.Due;
    if (wait.kind == Wait::Kind::RealTime) return clock.RealTime() + TimeTolerance >= wait.Due;
    return wait.kind == Wait::Kind::Condition && routine.ConditionHolds();
  };
  // The count is taken once, since resumed code may start routines. Those are appended and have
  // already run to their first wait.
  for (std::size_t index = 0, count = _routines.size(); index < count; index++) {
    RunningRoutine& routine = *_routines[index];
    // A routine that has run in this frame is passed over, even if its wait is already over.
    if (routine.IsAlive() && routine._lastFrame < frame && isDue(routine)) routine.Resume(frame);
  }
}

void Routines::ResumeAtEndOfFrame() {
  const std::int64_t frame = Clock::Current().Frame();
  for (std::size_t index = 0, count = _routines.size(); index < count; index++) {
    RunningRoutine& routine = *_routines[index];
    // Here the last frame is not compared, so a routine that ResumeDue has just resumed can still
    // go on at the end of the same frame.
    if (routine._wait.kind == Wait::Kind::EndOfFrame && routine.IsAlive()) routine.Resume(frame);
  }
}

void Routines::FreeEnded() {
  // The counter falls as soon as a routine ends, its entry stays until here; equal numbers mean
  // that there is nothing to erase.
  if (std::ssize(_routines) == Counters::Live.Routines) return;
  std::erase_if(_routines,
                [](const std::unique_ptr<RunningRoutine>& routine) { return !routine->IsAlive(); });
}

RoutineHandle Routines::Run(const Mortal& owner, std::unique_ptr<RunningRoutine> routine) {
  // A refused routine is destroyed without having run, and its empty handle reads as ended.
  if (!routine->AttachTo(owner)) return {};
  RunningRoutine& started = *_routines.emplace_back(std::move(routine));
  const RoutineHandle handle(started);
  started.Resume(Clock::Current().Frame());
  return handle;
}

}  // namespace Engine
