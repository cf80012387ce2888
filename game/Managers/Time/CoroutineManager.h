#pragma once

#include <functional>
#include <source_location>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Runs work on the main thread later than now, for code that has no scene object or runs on another thread.
class CoroutineManager final : public BaseGameManager<CoroutineManager> {
 public:
  using Action = std::function<void()>;
  using Place = std::source_location;

  // These are for the main thread. They throw while there is no manager, and what they start ends with it.
  static Engine::RoutineHandle Spawn(Engine::Routine<> routine, Place place = Place::current());
  static void Stop(Engine::RoutineHandle routine) { routine.Stop(); }
  static void StopAll() { Instance()->StopAllRoutines(); }
  // After this frame has been drawn and before the next one's steps.
  static void DoNextFrame(Action action, Place place = Place::current());
  // In game seconds.
  static void DoLater(Action action, float delay, Place place = Place::current());

  // Any thread may call these at any time: the queues last as long as the process, and wait while there is
  // no manager. Ten entries are taken in a step; a failing one leaves the rest for the next.
  static void ExecuteOnMainThread(Action action);
  static void DoNextFixedUpdate(Action action);

  void FixedStep() override;
  void Step() override;
};

}  // namespace Tovra
