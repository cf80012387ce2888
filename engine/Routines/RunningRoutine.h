#pragma once

#include <cstdint>
#include <source_location>

#include "engine/Core/Ref.h"
#include "engine/Routines/Routine.h"

namespace Engine {

// What a routine waits for. No wait ends in the pass over the routines in which it began.
struct Wait {
  enum class Kind : std::uint8_t { Frame, EndOfFrame, GameTime, RealTime, Condition };

  Kind kind = Kind::Frame;
  // A time, or the condition and the awaiter that holds it.
  double Due = 0;
  bool (*Holds)(void*) = nullptr;
  void* Awaiter = nullptr;
};

// A started routine with all those that it awaits. It lives until it has returned, failed or been stopped.
class RunningRoutine final : public Mortal, public Dependent {
 public:
  // A timer goes on while its owner's object is inactive; a routine does not.
  enum class Kind : std::uint8_t { Routine, Timer };

  RunningRoutine(Routine<> routine, Kind kind, std::source_location place);
  ~RunningRoutine() override { Stop(); }

  // For awaiters: the routine whose code is running goes on at that frame. They fill in the rest of the wait.
  static Wait& Suspend(std::coroutine_handle<> frame, Wait::Kind kind) {
    _current->_innermost = frame;
    _current->_wait.kind = kind;
    return _current->_wait;
  }

  Kind kind() const { return _kind; }
  // Stopped from within, it runs on up to its next wait.
  void Stop();

 private:
  friend class Routines;

  void OwnerEnded() override { Stop(); }
  void Resume(std::int64_t frame) {
    RunningRoutine* outer = std::exchange(_current, this);
    _lastFrame = frame;
    _innermost.resume();
    _current = outer;
    if (_routine.Frame().done()) Finish();
  }
  void Finish();
  bool ConditionHolds();

  static inline RunningRoutine* _current = nullptr;

  std::coroutine_handle<> _innermost;
  std::int64_t _lastFrame = 0;
  Routine<> _routine;
  Wait _wait;
  Kind _kind;
  std::source_location _place;
};

// Names a started routine or timer. It stays safe to use after that has ended.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(Ref<RunningRoutine> routine) : _routine(routine) {}

  bool IsRunning() const { return static_cast<bool>(_routine); }
  void Stop() const {
    if (_routine) _routine->Stop();
  }

 private:
  Ref<RunningRoutine> _routine;
};

}  // namespace Engine
