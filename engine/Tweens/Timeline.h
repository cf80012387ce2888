#pragma once

#include <vector>

#include "engine/Tweens/RunningTween.h"

namespace Engine {

// The tween behind a sequence: it plays other tweens, each from its place on.
class Timeline final : public RunningTween {
 public:
  // An endless step takes no room, and keeps the sequence playing for as long as it lives.
  void Insert(Ticks start, Ref<RunningTween> step);
  void Append(Ref<RunningTween> step);
  void Join(Ref<RunningTween> step) { Insert(_lastAppended, step); }
  void AppendInterval(Ticks length);

  void Kill() override;

 private:
  struct Step {
    Ticks Start = 0;
    Ref<RunningTween> Running;
  };

  Ticks Length() const override;
  Ticks NextPlace() const override;
  void PlayTo(Ticks place) override;
  void Pose(Ticks place) override;
  void RewindSteps() override;
  void LimitEndless() override;

  // By start, then as they were added. Fixed once it plays.
  std::vector<Step> _steps;
  Ticks _end = 0;
  Ticks _lastAppended = 0;
  Ticks _shown = BeforeStart;
  bool _hasEndlessStep = false;
};

}  // namespace Engine
