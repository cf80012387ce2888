#pragma once

namespace Tovra {

struct LinkActionWebShopPendingItemModel;
struct RewardsSource;

// What is sold outside the game, as rewards.
namespace WebShopRewards {

enum class Outcome {
  Added,
  // It holds something for which the player has no use until he joins an event.
  Waits,
  HoldsNothing
};

// All of the item or nothing. Its crates are opened at once, and a bonus is marked.
Outcome Add(const LinkActionWebShopPendingItemModel& item, RewardsSource& rewards);

}  // namespace WebShopRewards
}  // namespace Tovra
