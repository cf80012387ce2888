/*
 * Passes each setting on to the running tween behind the handle and returns the handle, so that
 * calls chain. An empty handle does nothing. Delay and loops are refused, with a logged error,
 * once the tween has started or joined a sequence.
 */
#include "engine/Tweens/Tween.h"

#include <algorithm>

#include "engine/Tweens/Motion.h"

namespace Engine {

Tween Tween::WithEase(Ease ease) const {
  // The cast gives null for a sequence, which has no ease of its own, so the call changes nothing
  // there.
  if (auto* motion = dynamic_cast<Motion*>(_running.Get())) motion->SetEase(ease);
  return *this;
}

Tween Tween::Relative() const {
  if (auto* motion = dynamic_cast<Motion*>(_running.Get())) motion->SetRelative();
  return *this;
}

Tween Tween::From(Channels start) const {
  if (auto* motion = dynamic_cast<Motion*>(_running.Get())) motion->SetStart(start);
  return *this;
}

Tween Tween::WithDelay(float seconds) const {
  if (_running) _running->SetDelay(ToTicks(seconds));
  return *this;
}

Tween Tween::Loop(int passes, Looping looping) const {
  // Zero or fewer passes still play once.
  if (_running) _running->SetPasses(std::max(passes, 1), looping);
  return *this;
}

Tween Tween::LoopForever(Looping looping) const {
  if (_running) _running->SetPasses(Forever, looping);
  return *this;
}

Tween Tween::WithId(std::string id) const {
  if (_running) _running->SetId(std::move(id));
  return *this;
}

Tween Tween::WithTarget(const Mortal& target) const {
  if (_running) _running->SetTarget(target);
  return *this;
}

Tween Tween::OnStart(TweenAction action) const {
  if (_running) _running->AddHook(RunningTween::Moment::Start, std::move(action));
  return *this;
}

Tween Tween::OnLoop(TweenAction action) const {
  if (_running) _running->AddHook(RunningTween::Moment::Loop, std::move(action));
  return *this;
}

Tween Tween::OnComplete(TweenAction action) const {
  if (_running) _running->AddHook(RunningTween::Moment::Complete, std::move(action));
  return *this;
}

void Tween::Kill() const {
  // Raises no Complete hooks and leaves the value where it is, whereas Complete plays the rest
  // first.
  if (_running) _running->Kill();
}

void Tween::Complete(Callbacks callbacks) const {
  if (_running) _running->Complete(callbacks);
}

}  // namespace Engine
