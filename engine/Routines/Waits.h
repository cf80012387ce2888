#pragma once

#include <type_traits>
#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Routines/RunningRoutine.h"

// What a routine can co_await, besides another routine.
namespace Engine {

struct TimedWait : std::suspend_always {
  explicit TimedWait(Wait::Kind kind, double due = 0) : wait{kind, due} {}
  void await_suspend(std::coroutine_handle<> frame) const { RunningRoutine::Suspend(frame, wait); }

  Wait wait;
};

// Goes on after the next frame's steps.
inline TimedWait NextFrame() { return TimedWait(Wait::Kind::Frame); }
// Goes on once the frame has been drawn, before the next frame's steps.
inline TimedWait EndOfFrame() { return TimedWait(Wait::Kind::EndOfFrame); }
// Both wait at least for the next frame.
inline TimedWait Seconds(double seconds) {
  return TimedWait(Wait::Kind::GameTime, Clock::Current().GameTime() + seconds);
}
inline TimedWait RealSeconds(double seconds) {
  return TimedWait(Wait::Kind::RealTime, Clock::Current().RealTime() + seconds);
}

template <class Condition>
class ConditionWait : public std::suspend_always {
 public:
  explicit ConditionWait(Condition condition) : _condition(std::move(condition)) {}

  bool await_ready() { return static_cast<bool>(_condition()); }
  void await_suspend(std::coroutine_handle<> frame) {
    const auto holds = [](void* self) { return static_cast<ConditionWait*>(self)->await_ready(); };
    RunningRoutine::Suspend(frame, {Wait::Kind::Condition, 0, holds, this});
  }

 private:
  Condition _condition;
};

// g++ 12 destroys the captures of an unnamed lambda in a co_await twice: name such a one on its own line.
template <class Condition>
concept SafeCondition =
    std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<std::decay_t<Condition>>;

// Asks at once, and then once a frame.
template <SafeCondition Condition>
ConditionWait<std::decay_t<Condition>> Until(Condition&& condition) {
  return ConditionWait<std::decay_t<Condition>>(std::forward<Condition>(condition));
}

// Waits for a routine that was started on its own, however that ends.
inline auto Ended(RoutineHandle routine) {
  return Until([routine] { return !routine.IsRunning(); });
}

}  // namespace Engine
