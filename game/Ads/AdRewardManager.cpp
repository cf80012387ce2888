#include "game/Ads/AdRewardManager.h"

#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/TestGroupManager.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra::AdRewardManager {
namespace {

Engine::Ptr<AdRewardInfo> RecordOf(EAdRewardType type, std::string_view data) {
  const auto record = Engine::MakePtr<AdRewardGenericInfo>();
  record->AdRewardType = type;
  record->Data = data;
  return record;
}

}  // namespace

void ShowGrowRoomExpandAd(const Engine::Ptr<GrowLocationState>& location, const Engine::Mortal& owner,
                          AdManager::Callback callback) {
  const auto room = [location] { return std::pair(location->PrestigeCount, location->ExpansionsAdded); };
  const double cut = RoomExpansion::AdCutSeconds(*location);
  AdManager::ShowRewardedVideo(
      "grow_expand", owner,
      [=, askedFor = room()](bool shouldReward) {
        if (shouldReward && room() == askedFor) RoomExpansion::Shorten(*location, cut);
        if (callback) callback(shouldReward);
      },
      RecordOf(EAdRewardType::GROW_EXPAND, location->LocationId));
}

void ShowAutoReplantAd(const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("auto_replant", owner, std::move(callback));
}

void ShowOfferAd(const AdOfferSetting& offer, const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("AdOffer", owner, std::move(callback),
                               RecordOf(EAdRewardType::AD_OFFER, offer.Key));
}

void ShowLazyAd(const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("lazy_adview", owner, std::move(callback));
}

void ShowDailyRewardAd(const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("daily_free_reward", owner, std::move(callback));
}

void ShowX2Boost(std::string_view countryId, const Engine::Mortal& owner, AdManager::Callback callback) {
  GameState& state = *BaseNonComponent::gameState();
  if (state.Commerce->TotalAdsViewed > 0 || !TestGroupManager::IsInGroup("show-first-ad-free"))
    return AdManager::ShowRewardedVideo("2x_boost", owner, std::move(callback),
                                        RecordOf(EAdRewardType::X2_BOOST, countryId));
  state.Commerce->TotalAdsViewed++;
  callback(true);
}

void ShowTradeAd(const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("free_crate", owner, std::move(callback));
}

}  // namespace Tovra::AdRewardManager
