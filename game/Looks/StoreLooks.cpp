/*
 * Finds the icons of the store's offers, packages, chests and daily deals, and the price text of
 * in-app products. Most methods only hand a name from their setting to AssetManager. The others
 * depend on the player or the deal: an ad offer can take the cash picture of the country the
 * player is in, a location package looks for its place among the player's, and a daily deal tries
 * its own icon, then currency art, then its RewardKind.
 */
#include "engine/Records/EnumNames.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/Keeper.h"
#include "game/State/Store/DailyDealSlotState.h"

namespace Tovra {

const Engine::Sprite* AdOfferSetting::IconSprite() const {
  if (RewardType() == RewardDropTypes::Tokins) return CurrencySkin::TokinSprite();
  if (mRewardType == RewardDropTypes::Boost) {
    const auto& boost = GameSettingsManager::FindConsumableBoost(mRewardValue);
    const auto country = GameSettingsManager::FindCountry(Sources::Player().CurrentCountryId());
    // All three must hold; a boost of another sort, or a country that isn't found, falls through
    // to the icons below.
    if (boost && boost->IsInstantIncome() && country) return country->CashStackIconSprite();
  }
  // A name set on the offer goes before the picture of its reward.
  return IconName.empty() ? BaseRewardDropSetting::IconSprite() : AssetManager::FindSprite(IconName);
}

const Engine::Sprite* PermanentOfferSetting::IconSprite() const { return AssetManager::FindSprite(IconName); }

const Engine::Sprite* PermanentOfferSetting::HudIconSprite() const {
  return AssetManager::FindSprite(HudIconName);
}

const Engine::Sprite* StoreLocationPackageSetting::ChestIcon() const {
  // The player is asked first: a place not found there shows the plain crate, even if the settings
  // know it.
  const auto location =
      Sources::Player().FindLocation(Location) ? GameSettingsManager::FindLocation(Location) : nullptr;
  return AssetManager::FindSprite(location ? std::string_view(location->IconName) : "Crate1-Icon");
}

const Engine::Sprite* StoreGemOfferSetting::IconSprite() const { return AssetManager::FindSprite(IconName); }

const Engine::Sprite* BasePackageSetting::FeatureHUDSprite() const {
  return AssetManager::FindSprite(FeatureHUDIcon);
}

const Engine::Sprite* StoreChestSetting::IconSprite() const { return CrateSkinsPrefab::IconOf(CrateType); }

const Engine::Sprite* DailyDealSlotState::AssignedOfferIcon() const {
  const auto& offer = AssignedOfferSetting();
  if (!offer) return nullptr;
  const bool isCurrency =
      offer->RewardType == DailyDealRewardType::Gems || offer->RewardType == DailyDealRewardType::Buds;
  // An icon name on the offer counts for gems and buds only; other rewards ignore it.
  if (isCurrency && !offer->IconName.empty()) return AssetManager::FindSprite(offer->IconName);
  if (offer->RewardType == DailyDealRewardType::Gems) return RewardKind::Of(ERewardType::Gems).LargeIcon();
  if (offer->RewardType == DailyDealRewardType::Buds)
    return CurrencySkin::SmallTokinPackSprite(Keeper::OfDealsHere().LocationId());
  // Gems and buds have returned by now. The enum's name must be one that RewardKind knows, as the
  // pointer is followed at once.
  const RewardKind& kind = *RewardKind::Find(Engine::EnumName(offer->RewardType));
  // For a card the id is the one assigned to this slot, for anything else the value fixed in the
  // offer's setting.
  const std::string& id = kind.IsCard() ? AssignedOfferValue : offer->RewardValue;
  return kind.Icon(id, Keeper::Of(kind.Type, id, Keeper::OfDealsHere().LocationId()).LocationId());
}

std::string IAPInfoSetting::PriceFormatted() const {
  return IAPManager::GetLocalizedPriceFor(InAppProductId(), PriceUSD());
}

}  // namespace Tovra
