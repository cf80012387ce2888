#include "game/Gameplay/Dispensary/AdOfferCharacterController.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// What is free or for sale.
namespace Tovra {
namespace {

using Language::Text;

bool IsDealFree() {
  const auto& slots = BaseComponent::gameState()->Commerce->DailyDealSlots;
  if (EventManager::IsCurrentLocationEvent() || slots.empty() || slots.front()->HasPurchased) return false;
  const auto trigger = TutorialTriggerSettings::ById("DailyDeal");
  if (trigger && !trigger->AreConditionsMet()) return false;
  const auto& deal = slots.front()->AssignedOfferSetting();
  return deal && deal->IsFree();
}

const HUDAlertRegistration OfferAlerts{
    {.Type = "DailyDealFree",
     .Id = "dailyDeal",
     .Name = Text{"alert-daily-deal", "Free gift"},
     .IsGlobal = true,
     .IsExpensive = true,
     .Screen = "PopupStore",
     .Condition = IsDealFree,
     .OnTapped = [] { Screens::Show("PopupStore", {.Key = "DailyDeals", .Source = "hud"}); }},
    {.Type = "FreeAdOfferReady",
     .Id = "adOfferReady",
     .Name = Text{"alert-ad-offer", "Visitor"},
     .IsOffer = true,
     .Screen = "PopupAdOffer",
     .Condition =
         [] {
           const auto visitor = AdOfferCharacterController::Instance();
           return visitor && visitor->IsRunning() && visitor->IsBubbleActive();
         },
     .OnTapped =
         [] {
           Screens::Show("PopupAdOffer",
                         {.Key = BaseComponent::gameState()->Commerce->CurrentAdOffer, .Source = "hud"});
         }},
    {.Type = "UnlockGoldenChicken",
     .Id = "unlockGoldenChicken",
     .Name = Text{"alert-chicken", "Golden hen"},
     .IsOffer = true,
     .Screen = "PopupGoldenChickenOffer",
     .Condition =
         [] {
           return GoldenChickenManager::CanPurchaseGoldenChicken(
                      BaseComponent::gameState()->CurrentCountryId()) &&
                  GoldenChickenManager::ShouldShowOfferHUDAlert();
         },
     .OnTapped =
         [] {
           Screens::Show("PopupGoldenChickenOffer",
                         {.Key = BaseComponent::gameState()->CurrentCountryId(), .Source = "hudAlert"});
         }},
    {.Type = "WebShop",
     .Id = "webShop",
     .Name = Text{"alert-web-shop", "Web shop"},
     .IsOffer = true,
     .Screen = "PopupWebShopDiscover",
     .Condition = [] { return WebShopManager::IsAvailable(); }}};

}  // namespace
}  // namespace Tovra
