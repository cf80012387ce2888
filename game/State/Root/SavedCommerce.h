/*
 * Holds what the save knows of deals, purchases and ads, mostly as plain public fields whose
 * defaults describe a player who has bought and watched nothing. Three accessors give out the list
 * of ad revenues, the money spent and the time since the last rewarded video. The fields of type
 * Ptr have no initial record, so readers must be ready for null.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/PastMoment.h"
#include "game/Core/TrustedClock.h"
#include "game/Forward.h"

namespace Tovra {

// Of the saved game: deals, purchases and ads.
struct SavedCommerce {
  // Gives out the stored list itself, so whatever the caller adds or removes changes the save.
  std::vector<double>& LastAdsRevenue() { return LastAdsRevenueHolder; }
  // Widened from a float, so the result is no more precise than about seven significant digits.
  double TotalVerifiedMoneySpent() const { return TotalMoneySpent; }
  // Worked out from the clock at each call and not stored, so two calls can differ.
  std::int64_t TimeSinceRewardedVideoWatched() const {
    return TrustedClock::TimeSince(LastRewardedVideoWatched);
  }

  std::string CurrentFeaturedDeal;
  std::string CurrentAdOffer;
  std::string PreviousAdOffer;
  int CurrentAdOfferCount = 0;
  std::string LastFeaturedDealInterstitialShown;
  std::vector<Engine::Ptr<DailyDealSlotState>> DailyDealSlots;
  int TotalPurchaseCount = 0;
  float TotalMoneySpent = 0;
  int TotalAdsViewed = 0;
  int VipAdsSkipped = 0;
  int VipTotalGemsGained = 0;
  int TotalAdsViewedLast24 = 0;
  int TotalInterstitialAdsViewed = 0;
  int TotalAdFailRewardsLast24 = 0;
  PastMoment LastRewardedVideoWatched;
  Engine::OrderedMap<std::string, int> SalePurchases;
  bool HasPurchasedPermanentProfitMult = false;
  bool IsPredictedSpend = false;
  bool IsEligibleFor4xDeal = false;
  bool HasPurchased4xDeal = false;
  std::vector<double> LastAdsRevenueHolder;
  // The reward of a video that has not ended yet.
  Engine::Ptr<AdRewardInfo> adRewardInfo;
  Engine::OrderedMap<std::string, Engine::Ptr<GoldenChickenState>> GoldenChickens;
  Engine::Ptr<WebShopManagerState> WebShop;
  bool IsHighValueViewer = false;
  Engine::Ptr<ConversionValueStateData> ConversionValueData;
  Engine::Ptr<AttributionInfoState> AttributionInfo;
  int UnawardedAdsLast24Hours = 0;
  std::vector<Engine::Ptr<PurchaseState>> Purchases;
  // Granted already, and never again.
  std::vector<std::string> PurchaseTransactions;
  Engine::Ptr<VIPState> mVIPState;
  bool HasSentRetainedD7Event = false;
};

}  // namespace Tovra
