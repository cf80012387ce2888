/*
 * Registers alerts for gifts, videos, purchases and the web shop. The free daily deal alone is not
 * marked as an offer, so it does not wait for OfferPace as the others do. Keys for the screens are
 * read at the tap and not when the alert appears, so they match what is on offer then.
 */
#include "game/Ads/Offerwall/TapjoyOfferwall.h"
#include "game/Gameplay/Dispensary/AdOfferCharacterController.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// What is free or for sale.
namespace Tovra {
namespace {

using Language::Text;

// It does nothing for events.
bool MayShowLastingProfit() {
  // Once HasSeenPermanentProfitMult is set, the alert does not come back, even if a further offer
  // follows.
  return BaseComponent::defaultSettings().ShowProfitBoostIAP && !EventManager::IsCurrentLocationEvent() &&
         !BaseComponent::gameState()->Guidance->HasSeenPermanentProfitMult && PermanentOffers::FirstOnOffer();
}

// Null when the offer has gone, which leaves the choice to the configuration's picture.
const Engine::Sprite* PictureOfLastingProfit() {
  const auto offer = PermanentOffers::FirstOnOffer();
  return offer ? offer->HudIconSprite() : nullptr;
}

void OpenLastingProfit() {
  const auto offer = PermanentOffers::FirstOnOffer();
  // Checked before the flag is set: a tap that finds no offer must not use up the only showing.
  if (!offer) return;
  BaseComponent::gameState()->Guidance->HasSeenPermanentProfitMult = true;
  Screens::Show("Popup4xDeal", {.Key = offer->InAppProductId(), .Source = "hud"});
}

// DailyDealFree has both a lesson and a condition. LessonManager::MayShowSign has to agree and a
// free deal has to be there before it shows; if the lesson does not take the tap, OnTapped opens
// the store at the daily deals. WebShop has no OnTapped, so its tap just shows its Screen.
const HUDAlertRegistration OfferAlerts{
    {.Type = "DailyDealFree",
     .Id = "dailyDeal",
     .Name = Text{"alert-daily-deal", "Free gift"},
     .IsGlobal = true,
     .IsExpensive = true,
     .Screen = "PopupStore",
     .Lesson = "DailyDealTutorialManager",
     .Condition = DailyDealManager::HasFreeDeal,
     .OnTapped = [] { Screens::Show("PopupStore", {.Key = "DailyDeals", .Source = "hud"}); }},
    {.Type = "FreeAdOfferReady",
     .Id = "adOfferReady",
     .Name = Text{"alert-ad-offer", "Visitor"},
     .IsOffer = true,
     .Screen = "PopupAdOffer",
     .Condition =
         [] {
           // There may be no controller for the visitor, so that is checked before its state is
           // read. He has to be running and have his bubble up as well.
           const auto visitor = AdOfferCharacterController::Instance();
           return visitor && visitor->IsRunning() && visitor->IsBubbleActive();
         },
     .OnTapped =
         [] {
           Screens::Show("PopupAdOffer",
                         {.Key = BaseComponent::gameState()->Commerce->CurrentAdOffer, .Source = "hud"});
         }},
    {.Type = "Offerwall",
     .Id = "offerwall",
     .Name = Text{"alert-offerwall", "Earn gems"},
     .IsGlobal = true,
     .IsOffer = true,
     .Screen = "PopupStore",
     .Condition =
         [] {
           // Both have to agree: the offerwall has something available, and the settings allow it
           // in the HUD.
           return TapjoyOfferwall::HasOfferwallAvailable() &&
                  GameSettingsManager::Defaults().IsOfferwallHudEnabled;
         },
     .OnTapped = TapjoyOfferwall::ShowOfferwall},
    {.Type = "UnlockGoldenChicken",
     .Id = "unlockGoldenChicken",
     .Name = Text{"alert-chicken", "Golden Chicken"},
     .IsOffer = true,
     .Screen = "PopupGoldenChickenOffer",
     .Condition =
         [] {
           // Asks for the country in which the player is now, so the answer can change when he
           // travels.
           return GoldenChickenManager::CanPurchaseGoldenChicken(
                      BaseComponent::gameState()->CurrentCountryId()) &&
                  GoldenChickenManager::ShouldShowOfferHUDAlert();
         },
     .OnTapped =
         [] {
           // Hands over the current country, the same one that the condition asks about.
           Screens::Show("PopupGoldenChickenOffer",
                         {.Key = BaseComponent::gameState()->CurrentCountryId(), .Source = "hudAlert"});
         }},
    {.Type = "PermanentProfit",
     .Id = "permanentProfit",
     .Name = Text{"alert-lasting-profit", "Lasting profit"},
     .IsGlobal = true,
     .IsOffer = true,
     .Screen = "Popup4xDeal",
     .Condition = MayShowLastingProfit,
     .OnTapped = OpenLastingProfit,
     .OwnIcon = PictureOfLastingProfit},
    {.Type = "WebShop",
     .Id = "webShop",
     .Name = Text{"alert-web-shop", "Web shop"},
     .IsOffer = true,
     .Screen = "PopupWebShopDiscover",
     .Condition = [] { return WebShopManager::IsAvailable(); }}};

}  // namespace
}  // namespace Tovra
