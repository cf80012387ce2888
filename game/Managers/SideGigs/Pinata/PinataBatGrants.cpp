/*
 * Asks the controllers for bats and notices when the player's standard bats become full.
 * RollForBats makes one try per joined side gig, RollAgain several in a row, and OnBatCountChanged
 * leaves the alert that ScreenDueFor later turns into a popup.
 */
#include <utility>

#include "engine/Routines/Routines.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"

// The bats that tables' milestones bring, and when the player has all that he can hold.
namespace Tovra {

// Returns a list of its own, empty while suspended, so callers do not walk _controllers itself
// while granting.
std::vector<PinataSideGigTypeHandler::Own> PinataSideGigTypeHandler::Joined() const {
  std::vector<Own> joined;
  for (const Own& controller : _controllers) {
    if (!_isSuspended && controller->HasJoinedTeam() && !controller->HasEnded()) joined.push_back(controller);
  }
  return joined;
}

void PinataSideGigTypeHandler::RollForBats(const std::string& plotKey) {
  for (const Own& controller : Joined()) {
    controller->TryGrantBat({}, [&plotKey] { GameEvents::TriggerPinataSideGigBatWon(plotKey); });
  }
}

// The controller is taken by value and so lives in the coroutine's frame, which keeps the
// reference in isDecided valid across each wait.
Engine::Routine<> PinataSideGigTypeHandler::RollAgain(Own controller, int rolls) {
  const auto isDecided = [&controller] { return !controller->HasPendingBatIssues(); };
  for (; rolls > 0 && !controller->HasEnded() && !controller->HasFullStandardBats(); rolls--) {
    controller->TryGrantBat({}, {});
    // One roll must be decided before the loop checks for full bats again. With three rolls and
    // full bats after the first, the other two are dropped.
    co_await Engine::Until(isDecided);
  }
}

void PinataSideGigTypeHandler::OnBatCountChanged(const Controller& controller) {
  Seen& seen = _seen[controller->Id()];
  const bool wasFull = std::exchange(seen.FullBats, controller->HasFullStandardBats());
  // Only the step from not full to full raises the alert; further changes while full do not repeat
  // it.
  if (seen.FullBats && !wasFull) seen.FullBatsAlert = true;
}

}  // namespace Tovra
