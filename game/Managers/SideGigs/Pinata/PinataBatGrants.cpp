#include "engine/Routines/Routines.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"

// The bats that tables' milestones bring.
namespace Tovra {

std::vector<PinataSideGigTypeHandler::Own> PinataSideGigTypeHandler::Joined() const {
  std::vector<Own> joined;
  for (const Own& controller : _controllers) {
    if (!_isSuspended && controller->HasJoinedTeam() && !controller->HasEnded()) joined.push_back(controller);
  }
  return joined;
}

void PinataSideGigTypeHandler::RollForBats(const std::string& plotKey) {
  for (const Own& controller : Joined()) {
    const auto onGranted = [this, id = controller->Id()](bool isGranted) {
      const Own present = Find(id);
      if (!isGranted || !present || !present->HasFullStandardBats()) return;
      Seen& seen = _seen[id];
      if (!seen.FullBats) seen.FullBatsAlert = true;
      seen.FullBats = true;
    };
    controller->TryGrantBat(onGranted, [&plotKey] { GameEvents::TriggerPinataSideGigBatWon(plotKey); });
  }
}

Engine::Routine<> PinataSideGigTypeHandler::RollAgain(Own controller, int rolls) {
  const auto isDecided = [&controller] { return !controller->HasPendingBatIssues(); };
  for (; rolls > 0 && !controller->HasEnded() && !controller->HasFullStandardBats(); rolls--) {
    controller->TryGrantBat({}, {});
    co_await Engine::Until(isDecided);
  }
}

void PinataSideGigTypeHandler::OnBatCountChanged(const Controller& controller) {
  if (!controller->HasFullStandardBats()) _seen[controller->Id()].FullBats = false;
}

}  // namespace Tovra
