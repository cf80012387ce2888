#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/State/Countdowns.h"

namespace Tovra {

// Counts the named countdowns down.
class TimerManager final : public BaseGameManager<TimerManager>, public Countdowns {
 public:
  // Gives the time until the next one finishes, as TimeUntilNextTimerFinishes does.
  double AdvanceTimers(double seconds);

  void Started() override;

 private:
  Engine::Routine<> StartFreeCrateTimer();
};

}  // namespace Tovra
