#pragma once

#include <functional>
#include <memory>
#include <source_location>
#include <vector>

#include "engine/Core/Sole.h"
#include "engine/Routines/Waits.h"

namespace Engine {

// Runs every started routine and timer, in the order of their starts.
class Routines : public Sole<Routines> {
 public:
  using Place = std::source_location;

  // Runs it up to its first wait. It ends with its owner.
  static RoutineHandle Start(const Mortal& owner, Routine<> routine, Place place = Place::current());
  // Timers, in game seconds. A failing call does not end a repeating one, and a long frame makes one call.
  static RoutineHandle After(const Mortal& owner, double seconds, std::function<void()> action,
                             Place place = Place::current());
  static RoutineHandle Every(const Mortal& owner, double firstDelay, double period,
                             std::function<void()> action, Place place = Place::current());
  static void StopAll(const Mortal& owner, RunningRoutine::Kind kind = RunningRoutine::Kind::Routine);

  void ResumeDue();
  void ResumeAtEndOfFrame();
  // The frames of stopped routines are kept until then, as their code may still be running.
  void FreeEnded();

 private:
  RoutineHandle Run(const Mortal& owner, std::unique_ptr<RunningRoutine> routine);

  std::vector<std::unique_ptr<RunningRoutine>> _routines;
};

}  // namespace Engine
