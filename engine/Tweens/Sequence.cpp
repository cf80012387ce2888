/*
 * Builds a timeline through a handle that comes back from each call, so that calls chain; an empty
 * handle ignores them. Call and CallAt add an empty sequence whose Complete hook is the action:
 * without length, it finishes as soon as its place is reached.
 */
#include "engine/Tweens/Sequence.h"

#include "engine/Tweens/Timeline.h"
#include "engine/Tweens/Tweens.h"

namespace Engine {

Sequence::Sequence(const Mortal& owner) : Tween(Tweens::Start(owner, std::make_unique<Timeline>())) {}

Sequence Sequence::Append(Tween step) const {
  if (_running) timeline().Append(step._running);
  return *this;
}

Sequence Sequence::Wait(float seconds) const {
  if (_running) timeline().AppendInterval(ToTicks(seconds));
  return *this;
}

Sequence Sequence::Call(TweenAction action) const { return Append(CallStep(std::move(action))); }

Sequence Sequence::Join(Tween step) const {
  if (_running) timeline().Join(step._running);
  return *this;
}

Sequence Sequence::Insert(float time, Tween step) const {
  if (_running) timeline().Insert(ToTicks(time), step._running);
  return *this;
}

Sequence Sequence::CallAt(float time, TweenAction action) const {
  return Insert(time, CallStep(std::move(action)));
}

Timeline& Sequence::timeline() const { return dynamic_cast<Timeline&>(*_running); }

Tween Sequence::CallStep(TweenAction action) const {
  // Checked before the step is made, because a call that the sequence then refused would stay a
  // tween of its own.
  if (!_running || !_running->MayChangeTiming()) return {};
  // The sequence owns it, so that a search by the sequence's owner finds the sequence and not its calls.
  return Sequence(static_cast<const Mortal&>(*_running)).OnComplete(std::move(action));
}

}  // namespace Engine
