#pragma once

#include <type_traits>
#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Routines/RunningRoutine.h"

// What a routine can co_await, besides another routine.
namespace Engine {

template <Wait::Kind Kind>
struct FrameWait : std::suspend_always {
  void await_suspend(std::coroutine_handle<> frame) const { RunningRoutine::Suspend(frame, Kind); }
};

template <Wait::Kind Kind>
struct TimeWait : std::suspend_always {
  explicit TimeWait(double due) : Due(due) {}
  void await_suspend(std::coroutine_handle<> frame) const { RunningRoutine::Suspend(frame, Kind).Due = Due; }

  double Due;
};

// Goes on after the next frame's steps.
inline FrameWait<Wait::Kind::Frame> NextFrame() { return {}; }
// Goes on once the frame has been drawn, before the next frame's steps.
inline FrameWait<Wait::Kind::EndOfFrame> EndOfFrame() { return {}; }
// Both wait at least for the next frame.
inline auto Seconds(double seconds) {
  return TimeWait<Wait::Kind::GameTime>(Clock::Current().GameTime() + seconds);
}
inline auto RealSeconds(double seconds) {
  return TimeWait<Wait::Kind::RealTime>(Clock::Current().RealTime() + seconds);
}

template <class Condition>
class ConditionWait : public std::suspend_always {
 public:
  explicit ConditionWait(Condition condition) : _condition(std::move(condition)) {}

  bool await_ready() { return static_cast<bool>(_condition()); }
  void await_suspend(std::coroutine_handle<> frame) {
    Wait& wait = RunningRoutine::Suspend(frame, Wait::Kind::Condition);
    wait.Holds = [](void* self) { return static_cast<ConditionWait*>(self)->await_ready(); };
    wait.Awaiter = this;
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
