#pragma once

#include <vector>

#include "game/Setting/Forward.h"

// What the store sells for gems, besides boosts. Whatever is refused changes nothing; else it is paid, booked
// and saved in one go. It all belongs to the main game, wherever the player stands.
namespace Tovra::GemPurchases {

// Those on sale for this player.
std::vector<Engine::Ptr<StoreChestSetting>> Crates();
// Missing for one that has no box.
Engine::Ptr<LootBoxSetting> BoxOf(const StoreChestSetting& crate);

// Opens it, too.
bool BuyCrate(const StoreChestSetting& crate);
bool BuyTokins(const StoreBudOfferSetting& pack);

}  // namespace Tovra::GemPurchases
