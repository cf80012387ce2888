// A countdown goes on while the player is away, however short that is.
#include <algorithm>

#include "bench/samples/Absence.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

// The time left is read once before the absence and once after, and both readings have to differ
// by the absence alone.
const Promise Countdown([](Session& session, Ledger& ledger) {
  namespace ChestUtils = Tovra::ChestUtils;
  constexpr double ShortAbsence = 240;
  while (ChestUtils::ClaimFreeCrate()) session.played.game.RunFor(0.2);
  Promise::CloseScreens(session);
  const double left = ChestUtils::SecondsToNextCrate();
  // Ends the absence at least 10 s before the crate is due: with 100 s left it lasts 90 s, with
  // 1000 s left 240 s. With less than 20 s left nothing is compared.
  const double away = std::min(left - 10, ShortAbsence);
  if (away < 10) return;
  ::Bench::StayAway(session.played, away);
  ledger.Expect("countdown", "free crate, after " + std::to_string(static_cast<int>(away)) + " s away",
                left - away, ChestUtils::SecondsToNextCrate(), 0.2);
  Promise::CloseScreens(session);
});

}  // namespace
}  // namespace Tools::Lab
