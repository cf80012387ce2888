#include "game/Managers/Store/GemPurchases.h"

#include <algorithm>

#include "game/Core/SaveRequests.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"

namespace Tovra::GemPurchases {
namespace {

// Null in the main game. An event without cards has neither crates nor tokins of its own.
const EventBalanceSetting* EventHere(bool hasCards) {
  const auto& event = GameSettingsManager::CurrentLocationEventSetting();
  const EventBalanceIndex* balance = hasCards ? Sources::CardBalanceOf(event) : Sources::BalanceOf(event);
  return balance ? &balance->Balance : nullptr;
}

template <class Goods>
std::string_view KeeperOf(const auto& ownGoods, const Goods& goods) {
  const bool isOwn = std::ranges::any_of(ownGoods, [&](const auto& own) { return own.Get() == &goods; });
  return isOwn ? Sources::Player().CurrentLocationId() : FirstLocationId;
}

std::string_view KeeperOf(const StoreChestSetting& crate) {
  const EventBalanceSetting* event = EventHere(true);
  return event ? KeeperOf(event->StoreEventChests, crate) : FirstLocationId;
}

bool Sell(const RewardsSource& goods, int gems, std::string_view key, std::string_view category) {
  if (goods.HoldsNothing() || !BaseNonComponent::gameState()->DeductGems(gems, key, category)) return false;
  RewardManager::GiveRewards(goods);
  SaveRequests::SaveEverywhere();
  return true;
}

}  // namespace

std::vector<Engine::Ptr<StoreChestSetting>> Crates() {
  std::vector<Engine::Ptr<StoreChestSetting>> crates;
  const auto addFrom = [&](const auto& goods) {
    std::ranges::copy_if(goods, std::back_inserter(crates),
                         [](const auto& crate) { return crate->ShowInStore && crate->IsForPlayer(); });
  };
  const EventBalanceSetting* event = EventHere(true);
  event ? addFrom(event->StoreEventChests) : addFrom(GameSettingsManager::Settings().StoreChests);
  return crates;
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
  std::erase_if(boosts, [event](const auto& boost) {
    return !boost->IsForSale() || (event && event->DisableCashShop && boost->IsInstantIncome());
  });
  return boosts;
}

Engine::Ptr<LootBoxSetting> BoxOf(const StoreChestSetting& crate) {
  const std::string_view keeper = KeeperOf(crate);
  const auto box = GameSettingsManager::FindLootBoxAtLocation(
      CrateSettingsQuery::LootBoxIdByType(crate.CrateType, keeper), keeper);
  if (box) box->TargetLocationId = keeper;
  return box;
}

bool BuyCrate(const StoreChestSetting& crate) {
  RewardsSource goods(ERewardSourceType::CRATE, "StoreCrate", ERewardDisplayType::POPUP, KeeperOf(crate));
  return Sell(goods.OpenCrate(crate.CrateType), crate.GemCost, crate.Key, "CratePurchase");
}

bool BuyTokins(const StoreBudOfferSetting& pack) {
  const EventBalanceSetting* event = EventHere(true);
  RewardsSource goods(ERewardSourceType::UNKNOWN, "StoreTokins", ERewardDisplayType::DOOBER,
                      event ? KeeperOf(event->EventStoreBudOffers, pack) : FirstLocationId);
  return Sell(goods.Add(ERewardType::Tokins, pack.Buds), pack.GemCost, pack.Key, "TokinPurchase");
}

}  // namespace Tovra::GemPurchases
