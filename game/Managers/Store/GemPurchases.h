#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"

// What the store sells for gems. Whatever is refused changes nothing; else it is paid, booked and saved in
// one go. An event sells goods of its own, which stay there; all others belong to the main game, wherever the
// player stands.
namespace Tovra::GemPurchases {

// Those on sale for this player where he stands.
std::vector<Engine::Ptr<StoreChestSetting>> Crates();
std::vector<Engine::Ptr<StoreChestSetting>> CratesAtHome();
std::vector<Engine::Ptr<StoreBudOfferSetting>> TokinPacks();
// They are bought from ConsumableBoostManager.
std::vector<Engine::Ptr<ConsumableBoostSetting>> Boosts();

// Missing for one that has no box.
Engine::Ptr<LootBoxSetting> BoxOf(const StoreChestSetting& crate);

// Opens it, too.
bool BuyCrate(const StoreChestSetting& crate);
bool BuyTokins(const StoreBudOfferSetting& pack);

}  // namespace Tovra::GemPurchases
