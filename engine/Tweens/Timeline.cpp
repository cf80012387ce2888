/*
 * Plays the steps of a sequence on one clock, each shifted by its start. Forward passes use
 * NextPlace and PlayTo, while Pose shows the steps at a place in either direction. Once the
 * sequence has started, its list of steps no longer changes, so hooks may run while it is being
 * walked.
 */
#include "engine/Tweens/Timeline.h"

namespace Engine {

void Timeline::Insert(Ticks start, Ref<RunningTween> step) {
  // Being adopted fixes a step's timing, so a step that already has a sequence is turned away
  // here.
  if (!step || step.Get() == this || !MayChangeTiming() || !step->MayChangeTiming()) return;
  step->_parent = this;
  _steps.insert(std::ranges::upper_bound(_steps, start, {}, &Step::Start), {start, step});
  const Ticks end = start + step->Duration();
  if (end >= Forever) _hasEndlessStep = true;
  _end = std::max(_end, end < Forever ? end : start);
}

void Timeline::Append(Ref<RunningTween> step) {
  // After steps of 2 and 3 seconds, the second starts at 2, and so does whatever joins it.
  _lastAppended = _end;
  Join(step);
}

void Timeline::AppendInterval(Ticks length) {
  if (!MayChangeTiming()) return;
  _lastAppended = _end;
  _end += length;
}

void Timeline::Kill() {
  RunningTween::Kill();
  for (const Step& step : _steps) {
    if (step.Running) step.Running->Kill();
  }
}

Ticks Timeline::Length() const {
  if (!_hasEndlessStep) return _end;
  Ticks length = _end;
  for (const Step& step : _steps) {
    // An endless step that was killed or limited no longer holds the length at Forever.
    if (step.Running) length = std::max(length, step.Start + step.Running->Duration());
  }
  return std::min(length, Forever);
}

Ticks Timeline::NextPlace() const {
  Ticks next = Forever;
  for (const Step& step : _steps) {
    // Steps are sorted by start, so no later one can act sooner.
    if (step.Start >= next) break;
    if (step.Running && step.Running->IsUnfinished())
      next = std::min(next, step.Start + step.Running->NextMoment());
  }
  return next;
}

void Timeline::PlayTo(Ticks place) {
  _shown = place;
  for (const Step& step : _steps) {
    if (step.Start > place) break;
    if (step.Running) step.Running->PlayUntil(place - step.Start);
  }
}

void Timeline::Pose(Ticks place) {
  // Of two steps that move the same thing, the one nearer to the place must have the last word.
  const bool goesBack = place < std::exchange(_shown, place);
  for (std::size_t i = 0; i < _steps.size(); ++i) {
    const Step& step = _steps[goesBack ? _steps.size() - 1 - i : i];
    if (step.Running) step.Running->PoseAt(place - step.Start);
  }
}

void Timeline::RewindSteps() {
  for (const Step& step : _steps) {
    if (step.Running) step.Running->Rewind();
  }
}

void Timeline::LimitEndless() {
  RunningTween::LimitEndless();
  for (const Step& step : _steps) {
    if (step.Running) step.Running->LimitEndless();
  }
}

}  // namespace Engine
