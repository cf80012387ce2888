/*
 * Lets offers through freely once three days have passed since the installation; before that, only
 * while the last gift is less than 180 seconds old, so 179 still passes and 180 does not.
 */
#include "game/Managers/Store/OfferPace.h"

#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

constexpr std::int64_t FirstDays = 3 * 86400;
constexpr std::int64_t SecondsOfGratitude = 180;

}  // namespace

bool OfferPace::AreFirstDays() {
  return TimeManager::TimeSince(BaseComponent::gameState()->Account->InstallTimestamp) < FirstDays;
}

bool OfferPace::MayOffer() {
  // Below 0 it was in another saved game.
  const std::int64_t sinceGift = TimeManager::TimeSince(RewardManager::TimeLastGiven());
  return !AreFirstDays() || (sinceGift >= 0 && sinceGift < SecondsOfGratitude);
}

}  // namespace Tovra
