/*
 * Each offer in the game asks the AdManager for a video here, with a source name, an owner, a
 * callback and a record of what was promised. Usually the caller's callback pays the reward. For
 * the room and for the double collection the payment is wrapped around that callback and made
 * before it runs. The record has to say enough to pay without the caller, so it names the country,
 * location, offer or the like that the reward is for.
 */
#include "game/Ads/AdRewardManager.h"

#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Managers/Cards/CardTrade.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra::AdRewardManager {
namespace {

// The data tells which one the reward is for, such as a location's id or an offer's key. It stays
// empty where the type says enough.
Engine::Ptr<AdRewardInfo> RecordOf(EAdRewardType type, std::string_view data = {}) {
  const auto record = Engine::MakePtr<AdRewardGenericInfo>();
  record->AdRewardType = type;
  record->Data = data;
  return record;
}

}  // namespace

// The amounts are copied as they are when the video is asked for, so the record keeps what the
// player was offered. The reward must have its country, and a game must be loaded.
void ShowPopupIdleIncomeAd(const TargetedReward& reward, const Engine::Mortal& owner,
                           AdManager::Callback callback) {
  const auto record = Engine::MakePtr<AdRewardIdleInfo>();
  record->AdRewardType = EAdRewardType::IDLE_INCOME;
  record->RewardAmount = reward.RewardAmount;
  record->WaitingCash = reward.WaitingCash;
  record->CountryKey = reward.TargetCountryState->CountryId;
  record->LocationKey = BaseNonComponent::gameState()->CurrentLocationId;
  AdManager::ShowRewardedVideo("2x_idle", owner, std::move(callback), record);
}

void ShowGrowRoomExpandAd(const Engine::Ptr<GrowLocationState>& location, const Engine::Mortal& owner,
                          AdManager::Callback callback) {
  // Tells one room from the next. If the video is asked for at prestige 1 with 4 expansions and
  // the room is finished meanwhile, the pair has become 1 and 5, and the next room is not
  // shortened by mistake.
  const auto room = [location] { return std::pair(location->PrestigeCount, location->ExpansionsAdded); };
  // Worked out before the video, so the time that passes while it plays does not change the cut.
  const double cut = RoomExpansion::AdCutSeconds(*location);
  AdManager::ShowRewardedVideo(
      "grow_expand", owner,
      [=, askedFor = room()](bool shouldReward) {
        // The caller hears true even where the room has changed and nothing was shortened.
        if (shouldReward && room() == askedFor) RoomExpansion::Shorten(*location, cut);
        if (callback) callback(shouldReward);
      },
      RecordOf(EAdRewardType::GROW_EXPAND, location->LocationId));
}

void ShowAutoReplantAd(const GrowLocationState& location, const Engine::Mortal& owner,
                       AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("auto_replant", owner, std::move(callback),
                               RecordOf(EAdRewardType::AUTO_REPLANT, location.LocationId));
}

void ShowOfferAd(const AdOfferSetting& offer, const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("AdOffer", owner, std::move(callback),
                               RecordOf(EAdRewardType::AD_OFFER, offer.Key));
}

void ShowLazyAd(Engine::Ptr<AdRewardInfo> shortage, const Engine::Mortal& owner,
                AdManager::Callback callback) {
  // Written into the caller's own record, which must not be null. The rest of it is the caller's
  // to fill before the call.
  shortage->AdRewardType = EAdRewardType::LAZY_AD_VIEW;
  AdManager::ShowRewardedVideo("lazy_adview", owner, std::move(callback), std::move(shortage));
}

void ShowDailyRewardAd(const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("daily_free_reward", owner, std::move(callback),
                               RecordOf(EAdRewardType::DAILY_FREE_REWARD));
}

// The deal makes its own record, since a type and one text would not be passed on from here
// otherwise.
void ShowDailyDealAd(const DailyDeal& deal, const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("daily_deal_slot", owner, std::move(callback), deal.Record());
}

// A player with no views yet who is in the test group gets the boost without a video. The callback
// then runs inside this call and must not be empty. A game must be loaded.
void ShowX2Boost(std::string_view countryId, const Engine::Mortal& owner, AdManager::Callback callback) {
  GameState& state = *BaseNonComponent::gameState();
  if (state.Commerce->TotalAdsViewed > 0 || !TestGroupManager::IsInGroup("show-first-ad-free"))
    return AdManager::ShowRewardedVideo("2x_boost", owner, std::move(callback),
                                        RecordOf(EAdRewardType::X2_BOOST, countryId));
  // The free boost counts as a view, so the count goes from 0 to 1 and the next request needs a
  // video.
  state.Commerce->TotalAdsViewed++;
  callback(true);
}

// The id is copied into the callback, because the text behind the view may be gone when the video
// ends. The country is paid before the caller hears the answer, so the caller can already show the
// new cash.
void ShowX2CollectAllLocationsAd(std::string_view source, std::string_view countryId,
                                 const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo(
      source, owner,
      [callback = std::move(callback), countryId = std::string(countryId)](bool shouldReward) {
        if (shouldReward) CountryManager::CollectTwice(countryId);
        if (callback) callback(shouldReward);
      },
      RecordOf(EAdRewardType::X2_COLLECT_ALL_LOCATIONS, countryId));
}

// The caller names the source, so the same boost can be told apart by where it was offered.
void ShowX2BoostAllLocations(std::string_view source, std::string_view countryId, const Engine::Mortal& owner,
                             AdManager::Callback callback) {
  AdManager::ShowRewardedVideo(source, owner, std::move(callback),
                               RecordOf(EAdRewardType::X2_BOOST_ALL_LOCATIONS, countryId));
}

void ShowTradeAd(const CardTrade& trade, const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("free_crate", owner, std::move(callback), trade.Record());
}

void ShowGoldenBatAd(std::string_view sideGigId, const Engine::Mortal& owner, AdManager::Callback callback) {
  AdManager::ShowRewardedVideo("golden_bat", owner, std::move(callback),
                               RecordOf(EAdRewardType::GOLDEN_BAT, sideGigId));
}

// Tells only that a record is there, not that its video was seen long enough to be paid. While no
// game is loaded the answer is false.
bool HasPendingReward() {
  const auto& state = BaseNonComponent::gameState();
  return state && state->Commerce->adRewardInfo;
}

}  // namespace Tovra::AdRewardManager
