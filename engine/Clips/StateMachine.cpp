#include "engine/Clips/StateMachine.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"

namespace Engine {

float StateMachineBase::TimeInState() const {
  return _current ? static_cast<float>(Clock::Current().GameTime() - _enteredAt) : 0;
}

void StateMachineBase::Update() {
  const Steps* steps = CurrentSteps();
  if (steps && steps->Update && !_entering.IsRunning()) steps->Update();
}

void StateMachineBase::ChangeTo(int state) {
  if (!_owner) throw std::logic_error("the state machine is not initialised");
  if (_current == state) return;
  // An exit step that asks for a change only turns the one under way, or it would deliver its goods twice.
  if (std::exchange(_destination, state)) return;
  _changes++;
  _entering.Stop();
  if (const Steps* steps = CurrentSteps(); steps && steps->Exit) {
    Guarded([this] { return Describe(*_owner) + ", leaving a state"; }, steps->Exit);
  }
  _current = std::exchange(_destination, std::nullopt);
  _enteredAt = Clock::Current().GameTime();
  if (_owner->IsAlive()) Enter();
}

const StateMachineBase::Steps* StateMachineBase::CurrentSteps() const {
  if (!_current) return nullptr;
  const auto found = std::ranges::find(_steps, *_current, &Steps::State);
  return found == _steps.end() ? nullptr : &*found;
}

void StateMachineBase::Enter() {
  const Steps* steps = CurrentSteps();
  if (!steps) return;
  if (steps->Enter) steps->Enter();
  if (!steps->EnterRoutine) return;
  const unsigned changes = _changes;
  const RoutineHandle routine = _owner->StartRoutine(steps->EnterRoutine());
  // It may have left its own state before its first wait.
  if (changes != _changes) return routine.Stop();
  _entering = routine;
}

}  // namespace Engine
