#pragma once

namespace Tovra {

struct LinkActionWebShopPendingItemModel;
struct RewardsSource;

// What is sold outside the game, as rewards.
namespace WebShopRewards {

// Its crates are opened at once, and a bonus is marked. False where the item gives the player nothing.
bool Add(const LinkActionWebShopPendingItemModel& item, RewardsSource& rewards);

}  // namespace WebShopRewards
}  // namespace Tovra
