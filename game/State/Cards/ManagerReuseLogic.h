#pragma once

#include <string>

#include "game/Forward.h"

namespace Tovra {

// The rising gem price of using a placed manager again within the window that its first use opened, or before
// it has rested. All placements of one manager share window and step. It keeps nothing itself: ask the
// placement for it anew.
class ManagerReuseLogic {
 public:
  explicit ManagerReuseLogic(const ManagerLocationState& manager) : _manager(manager) {}

  bool HasReuseLogic() const;
  // Names the window's timer and the saved step; empty for a manager that is not configured.
  const std::string& GetCombinationManagerIdForReuseLogic() const;
  bool HasManagerReuseLogicInitialized() const { return FindStep(); }
  int GetCurrentReuseStep() const;
  // A step beyond the list has the last price.
  int GetReusePrice(int step) const;
  // Whether the window is over.
  bool CheckReuseTimer() const { return GetRemainReuseCoolDown() <= 0; }
  // A shift outlasts the window of its start, which is then open again for as long as the manager rests.
  double GetRemainReuseCoolDown() const;
  // The share of the window that is left, in tenths.
  float UpdateProgressBarPercentage() const;
  // "01:02:03", with as many hours as it takes.
  static std::string UpdateTimerText(double seconds);

  // Opens the window, or goes on to the next price.
  void UpdateReuseSteps() const;
  void TakeBackReuseStep() const;
  // Once the window is over and the manager has rested in all towns.
  void ForgetLapsedStep() const;
  void ResetReuseLogic() const;

 private:
  bool HasRestedEverywhere() const;
  ManagerReuseState* FindStep() const;
  bool RequireReuseLogic(const char* operation) const;

  const ManagerLocationState& _manager;
};

}  // namespace Tovra
