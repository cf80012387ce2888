#pragma once

#include "game/Ads/AdManager.h"
#include "game/Setting/Forward.h"

// The places in the game that offer something for a video. Callbacks are those of the AdManager.
namespace Tovra::AdRewardManager {

// By the time of a true answer the wait for the room is shortened, if that room is still being built.
void ShowGrowRoomExpandAd(const Engine::Ptr<GrowLocationState>& location, const Engine::Mortal& owner,
                          AdManager::Callback callback);
// On a true answer the caller sorts the tables.
void ShowAutoReplantAd(const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller claims the offer.
void ShowOfferAd(const AdOfferSetting& offer, const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller covers the shortage.
void ShowLazyAd(const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller claims the day's gift.
void ShowDailyRewardAd(const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller extends the profit boost. The first one of some players needs no video.
void ShowX2Boost(std::string_view countryId, const Engine::Mortal& owner, AdManager::Callback callback);
// On a true answer the caller makes the trade.
void ShowTradeAd(const Engine::Mortal& owner, AdManager::Callback callback);

}  // namespace Tovra::AdRewardManager
