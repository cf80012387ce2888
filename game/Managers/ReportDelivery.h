#pragma once

#include "engine/Routines/Routine.h"
#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Sends on what the game tells outside services, where the local config names a server for it. What that does
// not take in time is dropped, as the log beside the saves has it.
class ReportDelivery final : public BaseGameManager<ReportDelivery> {
 public:
  void OnBootupStarted() override;

 private:
  static Engine::Routine<> SendBatches();

  Engine::RoutineHandle _sending;
};

}  // namespace Tovra
