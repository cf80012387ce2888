#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Timestep.h"

namespace Tovra {

// Welcomes the player back, once nothing is in the way: first a pending ad reward, then what was earned.
class IdleIncomeManager final : public BaseGameManager<IdleIncomeManager> {
 public:
  // Until the idle income is shown, or it is clear that it will not be.
  bool WaitingToShow() const { return _waitingToShow; }

  void Started() override;
  // Drops an earlier step that has not been shown; its cash is paid all the same.
  void OnTimeSync(const Timestep& timeAway);

 private:
  Engine::Routine<> HandOff(Timestep timeAway);

  bool _waitingToShow = false;
};

}  // namespace Tovra
