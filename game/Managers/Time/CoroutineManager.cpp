/*
 * Defers actions in two ways. Routines started on the manager wait for the end of the frame or for
 * some seconds and then call their action; two locked queues collect actions, which Step and
 * FixedStep run in the order of their arrival.
 */
#include "game/Managers/Time/CoroutineManager.h"

#include <deque>
#include <mutex>

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CoroutineManager> RegisteredCoroutineManager;

using Action = CoroutineManager::Action;

class ActionQueue {
 public:
  void Append(Action action) {
    const std::lock_guard lock(_mutex);
    _actions.push_back(std::move(action));
  }

  void Drain() {
    // The bound also keeps actions that append further ones from holding up a step for good. With
    // 25 waiting, three steps take 10, 10 and 5.
    for (int taken = 0; taken < EntriesPerDrain; taken++) {
      const std::optional<Action> action = Take();
      if (!action) return;
      // Take has let go of the lock by now, so an action may append to its own queue without a
      // deadlock. An empty action is skipped, but counts as one of the ten.
      if (*action) (*action)();
    }
  }

 private:
  static constexpr int EntriesPerDrain = 10;

  std::optional<Action> Take() {
    const std::lock_guard lock(_mutex);
    if (_actions.empty()) return std::nullopt;
    Action action = std::move(_actions.front());
    // Removed before it runs, so an action that throws is not tried again.
    _actions.pop_front();
    return action;
  }

  std::mutex _mutex;
  std::deque<Action> _actions;
};

ActionQueue MainThreadActions;
ActionQueue FixedUpdateActions;

Engine::Routine<> DoActionNextFrame(Action action) {
  co_await Engine::EndOfFrame();
  if (action) action();
}

Engine::Routine<> DoActionLater(Action action, float delay) {
  co_await Engine::Seconds(delay);
  if (action) action();
}

}  // namespace

Engine::RoutineHandle CoroutineManager::Spawn(Engine::Routine<> routine, Place place) {
  return Engine::Routines::Start(*Instance(), std::move(routine), place);
}

void CoroutineManager::DoNextFrame(Action action, Place place) {
  Spawn(DoActionNextFrame(std::move(action)), place);
}

void CoroutineManager::DoLater(Action action, float delay, Place place) {
  Spawn(DoActionLater(std::move(action), delay), place);
}

void CoroutineManager::ExecuteOnMainThread(Action action) { MainThreadActions.Append(std::move(action)); }

void CoroutineManager::DoNextFixedUpdate(Action action) { FixedUpdateActions.Append(std::move(action)); }

void CoroutineManager::FixedStep() { FixedUpdateActions.Drain(); }

void CoroutineManager::Step() { MainThreadActions.Drain(); }

}  // namespace Tovra
