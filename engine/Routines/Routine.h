#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <type_traits>
#include <utility>

#include "engine/Forward.h"

namespace Engine {

// What awaiting a Routine<bool> yields. g++ 12 miscompiles a co_await inside a condition, so this converts
// into a named bool and into no condition.
struct Answer {
  bool Value = false;

  operator bool() const { return Value; }
  explicit operator const bool&() const = delete;
};

// What the frames of all routines have in common.
struct RoutineFrame {
  struct ReturnToCaller : std::suspend_always {
    template <class Frame>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Frame> frame) const noexcept {
      return frame.promise().Caller;
    }
  };

  std::suspend_always initial_suspend() const noexcept { return {}; }
  ReturnToCaller final_suspend() const noexcept { return {}; }
  void unhandled_exception() { Failure = std::current_exception(); }

  std::coroutine_handle<> Caller = std::noop_coroutine();
  std::exception_ptr Failure;
};

template <class Result>
struct RoutineResult {
  void return_value(Result result) { Value = std::move(result); }
  std::optional<Result> Value;
};

template <>
struct RoutineResult<void> {
  void return_void() const {}
};

// A function that can wait. It does nothing until it is started or awaited by another routine. It outlives
// the call that made it, so it takes its arguments by value and is no lambda with captures.
template <class Result>
class [[nodiscard]] Routine {
 public:
  struct promise_type : RoutineFrame, RoutineResult<Result> {
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
  };

  Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine() {
    if (_frame) _frame.destroy();
  }

  std::coroutine_handle<> Frame() const { return _frame; }

  bool await_ready() const noexcept { return false; }
  std::coroutine_handle<> await_suspend(std::coroutine_handle<> caller) {
    _frame.promise().Caller = caller;
    return _frame;
  }
  auto await_resume() {
    if (_frame.promise().Failure) std::rethrow_exception(_frame.promise().Failure);
    if constexpr (std::is_same_v<Result, bool>) {
      return Answer{*_frame.promise().Value};
    } else if constexpr (!std::is_void_v<Result>) {
      return std::move(*_frame.promise().Value);
    }
  }

 private:
  explicit Routine(std::coroutine_handle<promise_type> frame) : _frame(frame) {}

  std::coroutine_handle<promise_type> _frame;
};

}  // namespace Engine
