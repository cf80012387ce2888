/*
 * Spreads news of purchases, the shop, ads, deals, boosts and the golden chicken to whoever has
 * subscribed. Each trigger turns its arguments into one Raise on the matching event and does
 * nothing else: no price is checked and no reward is given here. Events without arguments only say
 * that something is different, and their subscribers read the new state from its owner.
 */
#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// The store, purchases, offers and ads.
namespace Tovra::GameEvents {

// Defaults to a failure without a product, so that a record nobody filled in can't pass for a
// purchase.
struct PurchaseOutcome {
  bool isSuccess = false;
  std::string productId;
};
extern Engine::Event<const PurchaseOutcome&> OnPurchase;
inline void Trigger_OnPurchase(bool isSuccess, const std::string& productId) {
  // Failed purchases are raised too, so a subscriber has to test isSuccess before it gives
  // anything. The record is a temporary that ends with this statement: whoever needs it later has
  // to copy it.
  OnPurchase.Raise({isSuccess, productId});
}

extern Engine::Event<> OnHvvChanged;
inline void Trigger_OnHVVUpdated() { OnHvvChanged.Raise(); }

extern Engine::Event<> OnShopOpened;
inline void Trigger_ShopOpened() { OnShopOpened.Raise(); }

extern Engine::Event<> OnShopClosed;
inline void Trigger_ShopClosed() { OnShopClosed.Raise(); }

// Whatever has become of the video: only one that ran to its end was watched.
extern Engine::Event<const std::string&, bool> OnAdViewed;
// Raised for unfinished videos as well, with wasWatched false. A subscriber that rewards the
// player has to test it.
inline void Trigger_AdViewed(const std::string& adViewSource, bool wasWatched) {
  OnAdViewed.Raise(adViewSource, wasWatched);
}

extern Engine::Event<const Engine::Ptr<StoreDailyDealSetting>&> OnDailyDealClaimed;
inline void Trigger_DailyDealClaimed(const Engine::Ptr<StoreDailyDealSetting>& deal) {
  OnDailyDealClaimed.Raise(deal);
}

extern Engine::Event<> OnFreeCrateClaimed;
inline void Trigger_FreeCrateClaimed() { OnFreeCrateClaimed.Raise(); }

extern Engine::Event<const std::string&> OnConsumableBoostStateChanged;
inline void Trigger_ConsumableBoostStateChange(const std::string& boostId) {
  OnConsumableBoostStateChanged.Raise(boostId);
}

extern Engine::Event<> OnVIPSubscriptionChanged;
inline void Trigger_OnVIPSubscriptionChanged() { OnVIPSubscriptionChanged.Raise(); }

extern Engine::Event<> On4xDealPurchased;
inline void Trigger_4xDealPurchased() { On4xDealPurchased.Raise(); }

extern Engine::Event<const Engine::Ptr<IGoldenChickenController>&> OnGoldenChickenUnlocked;
inline void TriggerGoldenChickenUnlocked(const Engine::Ptr<IGoldenChickenController>& controller) {
  OnGoldenChickenUnlocked.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IGoldenChickenController>&> OnGoldenChickenRewardClaimed;
inline void TriggerGoldenChickenRewardClaimed(const Engine::Ptr<IGoldenChickenController>& controller) {
  OnGoldenChickenRewardClaimed.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IGoldenChickenController>&> OnGoldenChickenRewardAvailable;
inline void TriggerGoldenChickenRewardAvailable(const Engine::Ptr<IGoldenChickenController>& controller) {
  OnGoldenChickenRewardAvailable.Raise(controller);
}

extern Engine::Event<> OnGoldenChickenControllersRefresh;
inline void TriggerGoldenChickenControllersRefresh() { OnGoldenChickenControllersRefresh.Raise(); }

}  // namespace Tovra::GameEvents
