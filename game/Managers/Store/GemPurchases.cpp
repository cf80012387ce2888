#include "game/Managers/Store/GemPurchases.h"

#include <algorithm>

#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Rewards/CrateSettingsQuery.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Saving/SaveRequests.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/LocationIds.h"

namespace Tovra::GemPurchases {
namespace {

bool Sell(const RewardsSource& goods, int gems, std::string_view key, std::string_view category) {
  if (goods.HoldsNothing() || !BaseNonComponent::gameState()->DeductGems(gems, key, category)) return false;
  RewardManager::GiveRewards(goods);
  SaveRequests::SaveEverywhere();
  return true;
}

}  // namespace

std::vector<Engine::Ptr<StoreChestSetting>> Crates() {
  std::vector<Engine::Ptr<StoreChestSetting>> crates;
  std::ranges::copy_if(GameSettingsManager::Settings().StoreChests, std::back_inserter(crates),
                       [](const auto& crate) { return crate->ShowInStore && crate->IsForPlayer(); });
  return crates;
}

Engine::Ptr<LootBoxSetting> BoxOf(const StoreChestSetting& crate) {
  const auto box = GameSettingsManager::FindMainGameLootBox(
      CrateSettingsQuery::LootBoxIdByType(crate.CrateType, FirstLocationId));
  if (box) box->TargetLocationId = FirstLocationId;
  return box;
}

bool BuyCrate(const StoreChestSetting& crate) {
  RewardsSource goods(ERewardSourceType::CRATE, "StoreCrate", ERewardDisplayType::POPUP, FirstLocationId);
  return Sell(goods.OpenCrate(crate.CrateType), crate.GemCost, crate.Key, "CratePurchase");
}

bool BuyTokins(const StoreBudOfferSetting& pack) {
  RewardsSource goods(ERewardSourceType::UNKNOWN, "StoreTokins", ERewardDisplayType::DOOBER, FirstLocationId);
  return Sell(goods.Add(ERewardType::Tokins, pack.Buds), pack.GemCost, pack.Key, "TokinPurchase");
}

}  // namespace Tovra::GemPurchases
