/*
 * Turns the number of friends on the account into a bonus in percent. Without a game there are
 * none.
 */
#include "game/State/Player/FriendQueries.h"

#include <algorithm>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {

int FriendQueries::FriendCount() {
  const auto& game = BaseNonComponent::gameState();
  return game ? static_cast<int>(game->Account->Friends.size()) : 0;
}

std::int64_t FriendQueries::BonusOf(int friends) {
  // Beyond 50 friends the bonus stops growing, and a negative number counts as 0.
  const std::int64_t counted = std::clamp(friends, 0, MAX_FRIEND_COUNT);
  return counted == 0 ? 0 : counted * BaseNonComponent::defaultSettings().FriendProfitBoost;
}

}  // namespace Tovra
