/*
 * Tells how many seconds of VIP status are left in the played game, or 0 without a game, a VIP
 * state or a subscription.
 */
#include "game/State/Store/VIPQueries.h"

#include "game/Core/PlayedGame.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/VIPState.h"

namespace Tovra {
namespace {

// The clock that the status is held against counts in milliseconds.
constexpr double Moment = 0.002;

}  // namespace

double VIPQueries::StatusSecondsLeft() {
  const VIPState* vip = PlayedGame::State() ? PlayedGame::State()->Commerce->mVIPState.Get() : nullptr;
  if (!vip || !vip->SubscriptionInfo) return 0;
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  const double grace =
      defaults.VIPAllowGracePeriod ? static_cast<double>(defaults.VIPGracePeriodDuration) : 0.0;
  // Time still to be passed is added back. A period that ended 100 seconds ago, with 60 of grace
  // and 50 still to pass, leaves 10, so the status holds.
  const double left = vip->TimeLeft() + grace + PlayedGame::SecondsToPass();
  // A remainder of two milliseconds or less counts as none, and the result is never negative.
  return left > Moment ? left : 0;
}

}  // namespace Tovra
