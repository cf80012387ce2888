#pragma once

#include <cstdint>

namespace Tovra {

// The player's friends, each of whom raises the profit of the main game.
struct FriendQueries {
  static constexpr int MAX_FRIEND_COUNT = 50;

  static int FriendCount();
  static bool IsAtMaxNumberOfFriends() { return FriendCount() >= MAX_FRIEND_COUNT; }
  // In percent.
  static float FriendBonus() { return static_cast<float>(BonusOf(FriendCount())); }
  // The same for any number of them.
  static std::int64_t BonusOf(int friends);
};

}  // namespace Tovra
