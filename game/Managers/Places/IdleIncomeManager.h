#pragma once

#include <string>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Time/Timestep.h"

namespace Tovra {

// Welcomes the player back, once nothing is in the way: first a pending ad reward, then what was earned.
class IdleIncomeManager final : public BaseGameManager<IdleIncomeManager> {
 public:
  // Until the idle income is shown, or it is clear that it will not be.
  bool WaitingToShow() const { return _waitingToShow; }
  // Paid where the player is, while he has yet to be told of it.
  double WaitingIncome() const;
  // An absence that is not collected when the game ends is shown again at the next start.
  static void Welcome(const Timestep& timeAway);
  static void MarkCollected();

  void Started() override;
  // An earlier step that has yet to be shown at that location is shown with it.
  void OnTimeSync(const Timestep& step);
  // All absences up to the end of the boot, of which it may have heard one by one.
  void ApplyBootTimeSync(const Timestep& timeAway);

 private:
  Engine::Routine<> HandOff(Timestep step);
  Timestep WithEarlier(Timestep timeAway) const;

  // What was paid at that location, also by an earlier run, and has not been collected.
  Timestep _earlier;
  std::string _earlierLocationId;
  bool _waitingToShow = false;
  // What this run has paid since, and where.
  Timestep _waiting;
  std::string _waitingCountryId;
};

}  // namespace Tovra
