/*
 * Brings a played game to the point where its player is in a team of a live pinata event. JoinBash
 * moves time on if no event is live or too little of it is left, then joins and runs the game
 * until the server has answered. The event is looked up anew at each step, as it can change while
 * the game runs.
 */
#include "tools/lab/Bash.h"

#include "bench/samples/PlayedGame.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {

using namespace Tovra;

namespace {

constexpr std::int64_t FirstBash = 1768464000;
constexpr std::int64_t Fortnight = 14 * 86400;
constexpr std::int64_t LeastSeconds = 30 * 3600;

PinataSideGigTypeHandler& BashHandler() { return *PinataSideGigTypeHandler::Instance(); }

PinataSideGigTypeHandler::Controller LiveBash() { return BashHandler().FindFirstLivePinataSideGig(); }

void AwaitNextBash(::Bench::PlayedGame& played) {
  const std::int64_t now = TimeManager::Time();
  // Rounds up to a start still to come: 15 days after the first, 15 / 14 + 1 gives 2, so the next
  // is on day 28 and the restart skips 13 days and 600 seconds.
  const std::int64_t rounds = now < FirstBash ? 0 : (now - FirstBash) / Fortnight + 1;
  played.Restart(static_cast<double>(FirstBash + rounds * Fortnight + 600 - now));
  // One that has ended keeps the next from coming.
  while (const auto ended = BashHandler().FindFirstEndedPinataSideGig())
    played.RunUntil([&] { return BashHandler().FinishSideGig(ended->Id()); });
}

}  // namespace

std::string JoinBash(::Bench::PlayedGame& played) {
  if (!LiveBash() || LiveBash()->SecondsRemaining() < LeastSeconds) AwaitNextBash(played);
  for (const char* town : {"1", "2"}) State().FindOrCreateLocationState(town)->IsUnlocked = true;
  State().Account->SetPlayerName("Ida", false);
  played.RunUntil([] { return LiveBash() != nullptr; });
  const std::string id = LiveBash()->Id();
  BashHandler().TryEnterTeam(id, {});
  // Having joined is not enough, as a request may still be under way.
  played.RunUntil([] { return LiveBash()->HasJoinedTeam() && !LiveBash()->IsWaitingForServer(); });
  // The help would lie over all else.
  BashHandler().MarkInfoPopupAsShown(id);
  Screens::HideAll();
  return id;
}

}  // namespace Tools::Lab
