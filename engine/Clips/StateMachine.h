#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/Records/EnumNames.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Component.h"

namespace Engine {

// What all state machines share, whatever their enumeration.
class StateMachineBase {
 public:
  StateMachineBase(const StateMachineBase&) = delete;
  StateMachineBase& operator=(const StateMachineBase&) = delete;

  // False until the first change.
  bool HasState() const { return _current.has_value(); }
  // In game seconds.
  float TimeInState() const;

  // For the owner's step. A state is not updated until its enter routine has ended.
  void Update();

 protected:
  struct Steps {
    int State = 0;
    std::function<void()> Enter;
    std::function<Routine<>()> EnterRoutine;
    std::function<void()> Update;
    std::function<void()> Exit;
  };

  StateMachineBase() = default;
  ~StateMachineBase() { _entering.Stop(); }

  void ChangeTo(int state);

  Component* _owner = nullptr;
  std::vector<Steps> _steps;
  std::optional<int> _current;

 private:
  const Steps* CurrentSteps() const;
  void Enter();

  // While the exit step runs: where the change leads.
  std::optional<int> _destination;
  RoutineHandle _entering;
  double _enteredAt = 0;
  unsigned _changes = 0;
};

// The states of a character, each with optional steps for entering, updating and leaving it. It is a member
// of the component whose methods these are; virtual ones can be overridden.
//
//   _machine.Initialize(*this)
//       .Add(Idle, &Worker::Idle_Enter, &Worker::Idle_Update)
//       .Add(Trimming, nullptr, &Worker::Trimming_Update, &Worker::Trimming_Exit);
template <class Enum>
class StateMachine final : public StateMachineBase {
 public:
  // The value 0 before the first change.
  Enum State() const { return static_cast<Enum>(_current.value_or(0)); }
  bool IsIn(Enum state) const { return _current == static_cast<int>(state); }
  std::string_view StateName() const { return HasState() ? EnumName(State()) : std::string_view(); }

  StateMachine& Initialize(Component& owner) {
    _owner = &owner;
    return *this;
  }
  // The enter step may be a routine, which ends when the state is left. Not to be called from a step.
  template <class Enter, class Update = std::nullptr_t, class Exit = std::nullptr_t>
  StateMachine& Add(Enum state, Enter enter, Update update = nullptr, Exit exit = nullptr) {
    Steps steps{.State = static_cast<int>(state), .Update = Bound(update), .Exit = Bound(exit)};
    if constexpr (std::is_same_v<decltype(Bound(enter)), std::function<Routine<>()>>) {
      steps.EnterRoutine = Bound(enter);
    } else {
      steps.Enter = Bound(enter);
    }
    std::erase_if(_steps, [&](const Steps& old) { return old.State == steps.State; });
    _steps.push_back(std::move(steps));
    return *this;
  }

  // Exit, then enter, inside the call; nothing for the state that it is in. Throws before Initialize.
  void ChangeState(Enum state) { ChangeTo(static_cast<int>(state)); }

 private:
  static std::function<void()> Bound(std::nullptr_t) { return {}; }
  template <class Result, class Owner>
  std::function<Result()> Bound(Result (Owner::*method)()) const {
    return [&owner = dynamic_cast<Owner&>(*Ref<Component>(_owner)), method] { return (owner.*method)(); };
  }
};

}  // namespace Engine
