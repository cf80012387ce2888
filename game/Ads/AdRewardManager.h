#pragma once

#include "game/Ads/AdManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class DailyDeal;
struct CardTrade;

// Twice what a country has earned without the player.
struct TargetedReward {
  // What is added to the country's cash.
  double RewardAmount = 0;
  // That part of it lies uncollected in the country's locations.
  double WaitingCash = 0;
  Engine::Ptr<CountryState> TargetCountryState;
};

// The places in the game that offer something for a video. Callbacks are those of the AdManager. What each
// promises is recorded before its video starts, so that a game that ends meanwhile pays it at the next start.
namespace AdRewardManager {

// On a true answer the caller pays the cash.
void ShowPopupIdleIncomeAd(const TargetedReward& reward, const Engine::Mortal& owner,
                           AdManager::Callback callback);
// By the time of a true answer the wait for the room is shortened, if that room is still being built.
void ShowGrowRoomExpandAd(const Engine::Ptr<GrowLocationState>& location, const Engine::Mortal& owner,
                          AdManager::Callback callback);
// On a true answer the caller sorts the tables.
void ShowAutoReplantAd(const GrowLocationState& location, const Engine::Mortal& owner,
                       AdManager::Callback callback);
// On a true answer the caller claims the offer.
void ShowOfferAd(const AdOfferSetting& offer, const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller covers the shortage, of which this is the record.
void ShowLazyAd(Engine::Ptr<AdRewardInfo> shortage, const Engine::Mortal& owner,
                AdManager::Callback callback);
// On a true answer the caller claims the day's gift.
void ShowDailyRewardAd(const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller takes the deal.
void ShowDailyDealAd(const DailyDeal& deal, const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller extends the profit boost. The first one of some players needs no video.
void ShowX2Boost(std::string_view countryId, const Engine::Mortal& owner, AdManager::Callback callback);
// Both for a sign that is still to come, whose name they take as their source. By the time of a true answer
// the country has got twice what waited in its locations.
void ShowX2CollectAllLocationsAd(std::string_view source, std::string_view countryId,
                                 const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller extends the profit boost.
void ShowX2BoostAllLocations(std::string_view source, std::string_view countryId, const Engine::Mortal& owner,
                             AdManager::Callback callback);
// On a true answer the caller has the PinataSideGigTypeHandler grant the bat.
void ShowGoldenBatAd(std::string_view sideGigId, const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller makes the trade.
void ShowTradeAd(const CardTrade& trade, const Engine::Mortal& owner, AdManager::Callback callback);

// Pays for a video that was playing when the game ended, if it ran for long enough to have been seen and that
// is not too long ago. Drops the record either way. False where nothing was paid.
bool TryGivePendingReward();
// Also while the video plays.
bool HasPendingReward();

}  // namespace AdRewardManager
}  // namespace Tovra
