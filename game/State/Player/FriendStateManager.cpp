/*
 * Registers the manager as a component and works out the friends' bonus in percent from the
 * account's list. Without a game the count is 0.
 */
#include "game/State/Player/FriendStateManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FriendStateManager> RegisteredFriendStateManager;

}  // namespace

int FriendStateManager::FriendCount() {
  return gameState() ? static_cast<int>(gameState()->Account->Friends.size()) : 0;
}

float FriendStateManager::FriendBonus() {
  // With a boost of 2, 60 friends count as 50 and give 100 percent.
  const std::int64_t counted = std::min(FriendCount(), MAX_FRIEND_COUNT);
  return counted == 0 ? 0 : static_cast<float>(counted * defaultSettings().FriendProfitBoost);
}

}  // namespace Tovra
