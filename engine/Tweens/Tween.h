#pragma once

#include <string>

#include "engine/Core/Ref.h"
#include "engine/Math/Ease.h"
#include "engine/Routines/Waits.h"
#include "engine/Tweens/Channels.h"
#include "engine/Tweens/TweenAction.h"

namespace Engine {

class RunningTween;

// On its way back a sequence moves everything back and calls nothing.
enum class Looping { Restart, BackAndForth };

// Whether completing makes the calls that lie on the way. The tween's own OnComplete runs in either case.
enum class Callbacks { Run, Skip };

// Names a tween, which plays by itself from the next tween step on. Once that has ended, calls do nothing.
//
//   TweenScale(icon, 1, 0.3f).From(0).WithEase(Ease::OutBack).OnComplete([this] { Refresh(); });
class Tween {
 public:
  Tween() = default;
  explicit Tween(Ref<RunningTween> running) : _running(running) {}

  // From its making to its end, so also while it waits for its turn.
  bool IsPlaying() const { return static_cast<bool>(_running); }

  // OutQuad unless set.
  Tween WithEase(Ease ease) const;
  // The end value is added to the start value.
  Tween Relative() const;
  // It starts there, when its turn has come, and not at the value that it finds.
  Tween From(Channels start) const;
  // Timing is fixed once it has started or become a step of a sequence.
  Tween WithDelay(float seconds) const;
  // There and back are two passes.
  Tween Loop(int passes, Looping looping = Looping::Restart) const;
  Tween LoopForever(Looping looping = Looping::Restart) const;
  Tween WithId(std::string id) const;
  // It is found by the target, and ends with it, as with its owner.
  Tween WithTarget(const Mortal& target) const;

  // Each adds an action to those given before. The start comes after the delay, before start values are read.
  Tween OnStart(TweenAction action) const;
  // After every pass, the last one too.
  Tween OnLoop(TweenAction action) const;
  Tween OnComplete(TweenAction action) const;

  // Leaves everything where it is and calls nothing.
  void Kill() const;
  // Plays all the rest inside the call. An endless one plays out its pass, and the way back if it has one.
  void Complete(Callbacks callbacks = Callbacks::Run) const;

  // Waits for its end, however that comes. As with Until, a lambda whose captures have destructors must not
  // stand in the awaited expression: name the tween on a line of its own.
  auto operator co_await() const {
    return Until([running = _running] { return !running; });
  }

 private:
  friend class Sequence;

  Ref<RunningTween> _running;
};

}  // namespace Engine
