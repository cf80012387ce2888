/*
 * Sets up sample states for the store's deal popups and registers them in one table. The functions
 * share a pattern: a flag picks the long or the short form, the saved commerce, locations or
 * timers are written first, and the screen is shown last, by name and sometimes with a key.
 * Several of them go through Reach, so that the locations a deal depends on are open before its
 * popup is.
 */
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Ids are counted up from 1, so Reach(14) opens "1" to "14" without a gap. It only unlocks: a
// location that was open beyond that number stays open.
void Reach(int location) {
  for (int id = 1; id <= location; id++)
    State().FindOrCreateLocationState(std::to_string(id))->IsUnlocked = true;
}

void ShowPackage(bool isLong) {
  Reach(16);
  Screens::Show("PopupPackageDeal", {.Key = isLong ? "Grower_3" : "Weekend_3"});
}

void ShowLocationPackage(bool isLong) {
  Reach(isLong ? 14 : 1);
  Screens::Show("PopupLocationPackageDeal", {.Key = isLong ? "Town_14" : "Town_1"});
}

void Show4xDeal(bool) {
  State().Commerce->IsEligibleFor4xDeal = true;
  TimerManager::Instance()->SetTimeLeft(PermanentOffers::Timer4xDeal, 100'000);
  Screens::Show("Popup4xDeal");
}

void ShowAdOffer(bool isLong) {
  State().Commerce->CurrentAdOffer = isLong ? "ad_managers" : "ad_tokins";
  TimerManager::Instance()->SetTimeLeft(AdOfferManager::OfferTimerId, 500);
  Screens::Show("PopupAdOffer");
}

// Long: all slots are open, and the first is taken.
void ShowDailyDeals(bool isLong) {
  Reach(isLong ? 12 : 1);
  State().Commerce->TotalAdsViewed = 9;
  // The slots are fetched after the locations and the ad count are set. The list must not be
  // empty, as the first slot is written in both forms: true for the long one, and false for the
  // short one, which clears an earlier purchase.
  const auto slots = DailyDealManager::GetSlotStateList();
  slots.at(0)->HasPurchased = isLong;
  Screens::Show("PopupStore", {.Key = "DailyDeals"});
}

// In a town, which has a package of its own.
void ShowOffers(bool isLong) {
  Reach(isLong ? 25 : 1);
  // The player stands in the last location that Reach has just opened, 25 or 1.
  State().SetCurrentLocationId(isLong ? "25" : "1");
  Screens::Show("PopupStore", {.Key = "Offers"});
}

const ScreenSampleRegistration DealSamples[] = {
    {"PopupPackageDeal", ShowPackage},    {"PopupLocationPackageDeal", ShowLocationPackage},
    {"Popup4xDeal", Show4xDeal},          {"PopupAdOffer", ShowAdOffer, "videos"},
    {"PopupStore deals", ShowDailyDeals}, {"PopupStore offers", ShowOffers}};

}  // namespace
}  // namespace Tools::Lab
