#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The named countdowns of the saved game, in seconds. They run on below 0 until their owner removes them.
class TimerManager final : public BaseGameManager<TimerManager> {
 public:
  double GetTimeLeft(std::string_view key, double fallback = 0) const;
  bool HasTimer(std::string_view key) const;
  bool HasFinished(std::string_view key, bool fallback) const;
  std::string GetTimeLeftFormatted(std::string_view key, int maxParts) const;
  // -1 while none runs.
  double TimeUntilNextTimerFinishes() const;
  // Never less than 1.
  int GemCostToSkip(double seconds) const;

  // Lost while no game is loaded.
  void SetTimeLeft(std::string_view key, double seconds);
  void RemoveTimer(std::string_view key);
  void AdvanceTimers(double seconds);

  void Started() override;

 private:
  Engine::Routine<> StartFreeCrateTimer();
};

}  // namespace Tovra
