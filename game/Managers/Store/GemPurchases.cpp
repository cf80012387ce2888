/*
 * Works out what the store offers for gems at the player's present location, and carries out the
 * purchase. The lists and the purchases both start from EventHere, which decides between the
 * event's balance and the main game's settings. A purchase then finds the location that keeps the
 * goods, fills a RewardsSource for it, and hands that to Sell, the one path by which gems are
 * spent here. The lists hand out pointers to the settings themselves, and the purchases rely on
 * that to recognise an event's goods.
 */
#include "game/Managers/Store/GemPurchases.h"

#include <algorithm>

#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Store/GemSale.h"

namespace Tovra::GemPurchases {
namespace {

// Null in the main game. An event without cards has neither crates nor tokins of its own.
const EventBalanceSetting* EventHere(bool hasCards) {
  const auto& event = GameSettingsManager::CurrentLocationEventSetting();
  const EventBalanceIndex* balance = hasCards ? Sources::CardBalanceOf(event) : Sources::BalanceOf(event);
  return balance ? &balance->Balance : nullptr;
}

// Compares addresses, not keys: only the very object from the event's list counts as the event's.
// A copy of it would be taken for goods of the main game.
Keeper KeeperOf(const auto& goodsOfEvent, const auto& goods) {
  const bool isOfEvent =
      std::ranges::any_of(goodsOfEvent, [&](const auto& own) { return own.Get() == &goods; });
  return isOfEvent ? Keeper::Here() : Keeper::Home();
}

Keeper KeeperOf(const StoreChestSetting& crate) {
  const EventBalanceSetting* event = EventHere(true);
  return event ? KeeperOf(event->StoreEventChests, crate) : Keeper::Home();
}

std::vector<Engine::Ptr<StoreChestSetting>> OnSale(const auto& crates) {
  std::vector<Engine::Ptr<StoreChestSetting>> onSale;
  std::ranges::copy_if(crates, std::back_inserter(onSale),
                       [](const auto& crate) { return crate->ShowInStore && crate->IsForPlayer(); });
  return onSale;
}

// Both checks come before GemSale, so empty goods or a location that no longer goes on cost no
// gems. The rewards are passed as a function, for the sale to give them as part of itself.
bool Sell(const RewardsSource& goods, int gems, std::string_view key, std::string_view category) {
  if (goods.HoldsNothing() || !Keeper(goods.Location()).GoesOn()) return false;
  return GemSale::Sell(gems, key, category, [&] { RewardManager::GiveRewards(goods); });
}

}  // namespace

std::vector<Engine::Ptr<StoreChestSetting>> Crates() {
  const EventBalanceSetting* event = EventHere(true);
  return event ? OnSale(event->StoreEventChests) : CratesAtHome();
}

std::vector<Engine::Ptr<StoreChestSetting>> CratesAtHome() {
  return OnSale(GameSettingsManager::Settings().StoreChests);
}

std::vector<Engine::Ptr<StoreBudOfferSetting>> TokinPacks() {
  const EventBalanceSetting* event = EventHere(true);
  if (!event) return GameSettingsManager::Settings().StoreBudOffers;
  return event->DisableTokins ? std::vector<Engine::Ptr<StoreBudOfferSetting>>() : event->EventStoreBudOffers;
}

std::vector<Engine::Ptr<ConsumableBoostSetting>> Boosts() {
  const EventBalanceSetting* event = EventHere(false);
  std::vector<Engine::Ptr<ConsumableBoostSetting>> boosts =
      event ? event->EventStoreBoosts : GameSettingsManager::Settings().ConsumableBoosts;
  // Works on a copy, so the settings keep their full list. Boosts of instant income drop out only
  // at an event that has its cash shop disabled.
  std::erase_if(boosts, [event](const auto& boost) {
    return !boost->IsForSale() || (event && event->DisableCashShop && boost->IsInstantIncome());
  });
  return boosts;
}

Engine::Ptr<LootBoxSetting> BoxOf(const StoreChestSetting& crate) {
  const std::string keeper = KeeperOf(crate).LocationId();
  const auto box = GameSettingsManager::FindLootBoxAtLocation(
      CrateSettingsQuery::LootBoxIdByType(crate.CrateType, keeper), keeper);
  // The box has to name the same location as the crate's keeper, because its contents are meant
  // for there.
  if (box) box->TargetLocationId = keeper;
  return box;
}

bool BuyCrate(const StoreChestSetting& crate) {
  RewardsSource goods(ERewardSourceType::CRATE, "StoreCrate", ERewardDisplayType::POPUP,
                      KeeperOf(crate).LocationId());
  return Sell(goods.OpenCrate(crate.CrateType), crate.GemCost, crate.Key, "CratePurchase");
}

bool BuyTokins(const StoreBudOfferSetting& pack) {
  const EventBalanceSetting* event = EventHere(true);
  const Keeper keeper = event ? KeeperOf(event->EventStoreBudOffers, pack) : Keeper::Home();
  RewardsSource goods(ERewardSourceType::UNKNOWN, "StoreTokins", ERewardDisplayType::DOOBER,
                      keeper.LocationId());
  return Sell(goods.Add(ERewardType::Tokins, pack.Buds), pack.GemCost, pack.Key, "TokinPurchase");
}

}  // namespace Tovra::GemPurchases
