/*
 * Runs the clock of a tween: PlayUntil goes from moment to moment, and at each PlayNow does one
 * thing: start after the delay, play on in a pass, or finish. A sequence drives its steps forwards
 * through PlayUntil, but shows them in backward passes through PoseAt, which raises no hooks and
 * leaves their clocks alone. Progress is written before hooks run, since a hook may come back in
 * through Complete or Kill.
 */
#include "engine/Tweens/RunningTween.h"

#include "engine/Core/Counters.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"

namespace Engine {
namespace {

// Or an endless tween without length would never let the frame go on.
constexpr Ticks ShortestEndlessPass = 10'000;

}  // namespace

void RunningTween::Tie::Bind(const Mortal& mortal) {
  Holder = mortal;
  if (!AttachTo(mortal)) _tween.Kill();
}

RunningTween::RunningTween() { ++Counters::Live.Tweens; }

Ticks RunningTween::Duration() const {
  const Ticks length = PassLength();
  // Dividing first keeps the product from overflowing; whatever is that long counts as endless.
  return length > 0 && _passes >= Forever / length ? Forever : _delay + _passes * length;
}

void RunningTween::SetDelay(Ticks delay) {
  if (MayChangeTiming()) _delay = delay;
}

void RunningTween::SetPasses(std::int64_t passes, Looping looping) {
  if (!MayChangeTiming()) return;
  _passes = passes;
  _looping = looping;
  _shortestPass = passes == Forever ? ShortestEndlessPass : 0;
}

void RunningTween::Complete(Callbacks callbacks) {
  _isCompleting = true;
  if (callbacks == Callbacks::Skip) _isMuted = true;
  LimitEndless();
  PlayUntil(Forever);
  // A step that had finished, and was kept for the next pass of its sequence.
  Kill();
}

void RunningTween::Kill() {
  if (!IsAlive()) return;
  EndLife();
  --Counters::Live.Tweens;
}

std::string RunningTween::Describe(std::source_location place) {
  return std::string("a tween made by ") + place.function_name();
}

bool RunningTween::MayChangeTiming() const {
  if (!_hasStarted && !_parent) return true;
  Log::Write(Log::Level::Error,
             "the timing of a tween cannot change once it has started or become a step of a sequence");
  return false;
}

void RunningTween::LimitEndless() {
  if (_passes != Forever) return;
  _passes = std::max<std::int64_t>(_passesDone + (_isInPass ? 1 : 0), 1);
  // Back and forth, an endless tween ends where it began: in its first pass, 1 becomes 2, so that
  // a backward pass still follows.
  if (RunsBackwards(_passes)) ++_passes;
}

Ticks RunningTween::PlaceIn(std::int64_t pass, Ticks time) const {
  if (!RunsBackwards(pass)) return time;
  // With a length of 100, time 30 lies at 70, and time 100 before the start, where even steps
  // without length are undone.
  return time < Length() ? Length() - time : BeforeStart;
}

bool RunningTween::WillPlayAgain() const {
  if (_isCompleting || !_parent) return false;
  return _parent->_passes > 1 || _parent->WillPlayAgain();
}

Ticks RunningTween::NextMoment() const {
  if (!_hasStarted) return _delay;
  if (!_isInPass) return _passStart;
  return _passStart + (RunsBackwards(_passesDone) ? PassLength() : std::min(NextPlace(), PassLength()));
}

// From moment to moment, so that calls keep their order, and see the values of their time, in any long frame.
void RunningTween::PlayUntil(Ticks time) {
  while (IsUnfinished()) {
    const Ticks moment = NextMoment();
    if (moment > time && _now >= time) return;
    _now = std::max(_now, std::min(moment, time));
    PlayNow();
  }
}

void RunningTween::PoseAt(Ticks time) {
  time -= _delay;
  if (time < 0) return Pose(BeforeStart);
  const Ticks length = PassLength();
  // Capped at the last pass, so that the end shows no new start: of two passes of 100, time 200 is
  // place 100 of pass 1.
  const std::int64_t pass = length > 0 ? std::min(time / length, _passes - 1) : _passes - 1;
  Pose(PlaceIn(pass, time - pass * length));
}

void RunningTween::PlayNow() {
  if (!_hasStarted) {
    if (_now < _delay) return;
    _hasStarted = true;
    _passStart = _delay;
    Raise(Moment::Start);
  } else if (_passesDone < _passes) {
    PlayPass();
  } else {
    Finish();
  }
}

void RunningTween::PlayPass() {
  const bool runsBackwards = RunsBackwards(_passesDone);
  // A later forward pass needs its steps rewound and the start values back; a backward one goes on
  // from where the last ended.
  if (!std::exchange(_isInPass, true) && _passesDone > 0 && !runsBackwards) {
    RewindSteps();
    Pose(BeforeStart);
    if (!IsAlive()) return;
  }
  const Ticks time = _now - _passStart;
  if (runsBackwards) {
    Pose(PlaceIn(_passesDone, time));
  } else {
    PlayTo(time);
  }
  if (!IsAlive() || time < PassLength()) return;
  _isInPass = false;
  _passStart = _now;
  ++_passesDone;
  Raise(Moment::Loop);
}

void RunningTween::Finish() {
  _hasFinished = true;
  // A step that its sequence may repeat stays alive. Any other is dead before its Complete hooks
  // run, so for these Raise asks only after the owner.
  if (!WillPlayAgain()) Kill();
  // Skipping callbacks silences the steps of a completed sequence, but not its own Complete hooks.
  if (!_parent || !_parent->IsMuted() || _isCompleting) Raise(Moment::Complete);
}

void RunningTween::Rewind() {
  _now = _passStart = _passesDone = 0;
  _hasStarted = _isInPass = _hasFinished = false;
  RewindSteps();
}

void RunningTween::Raise(Moment moment) {
  for (const Hook& hook : _hooks) {
    if (moment == Moment::Complete ? !_owner.Holder : !IsAlive() || IsMuted()) return;
    if (hook.When == moment) Guarded([&] { return Describe(hook.Action.Place); }, hook.Action.Run);
  }
}

}  // namespace Engine
