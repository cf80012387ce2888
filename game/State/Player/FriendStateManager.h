#pragma once

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The player's friends, each of whom raises the profit of the main game.
class FriendStateManager final : public BaseGameManager<FriendStateManager> {
 public:
  static constexpr int MAX_FRIEND_COUNT = 50;

  static int FriendCount();
  // In percent.
  static float FriendBonus();
};

}  // namespace Tovra
