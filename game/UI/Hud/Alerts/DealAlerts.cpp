/*
 * Registers three alerts for deals, which the HUD shows while a deal can be had. Each entry looks
 * its deal up anew for its condition, its tap and its picture, so nothing here holds on to a deal
 * that may change in between. The templates take the lookup as a parameter, which lets the two
 * package alerts share them.
 */
#include "engine/Core/Clock.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// The deals that run at home, each with the picture that the configuration gives it.
namespace Tovra {
namespace {

using Language::Text;

// Whoever starts the game finds his business first, and nobody is asked for money who is still learning.
bool IsTimeForDeals() {
  // All three have to hold. The delay counts from the start of the game: with a delay of 60, deals
  // may show from a game time of exactly 60.
  return Engine::Clock::Current().GameTime() >= GameSettingsManager::Defaults().DealHUDShowDelay &&
         !EventManager::IsCurrentLocationEvent() && MainGameGoalManager::IsPlayerEligible();
}

template <class Find>
bool MayShowPackage(Find find) {
  // Comes first so that no package is looked up while deals have to wait anyway.
  if (!IsTimeForDeals()) return false;
  const auto package = find();
  return package && package->FeatureHUD;
}

// Null is a valid answer: HUDAlertKind::IconSprite then takes the picture from the configuration.
template <class Find>
const Engine::Sprite* PictureOf(Find find) {
  const auto package = find();
  return package ? package->FeatureHUDSprite() : nullptr;
}

// The deal may have gone since the alert appeared. The tap then opens nothing, and the screen
// never gets an empty key from here.
template <class Find>
void OpenDeal(std::string_view screen, Find find) {
  if (const auto deal = find()) Screens::Show(screen, {.Key = deal->InAppProductId(), .Source = "hud"});
}

// LocationDeal is not global, so its cooldown is kept for each location by itself, while the other
// two share theirs across all locations.
const HUDAlertRegistration DealAlerts{
    {.Type = "PackageDeal",
     .Id = "packageDeal",
     .Name = Text{"alert-package-deal", "Deal"},
     .IsGlobal = true,
     .IsExpensive = true,
     .IsOffer = true,
     .Screen = "PopupPackageDeal",
     .Condition = [] { return MayShowPackage(FeaturedDealManager::FeaturedStorePackage); },
     .OnTapped = [] { OpenDeal("PopupPackageDeal", FeaturedDealManager::FeaturedStorePackage); },
     .OwnIcon = [] { return PictureOf(FeaturedDealManager::FeaturedStorePackage); }},
    {.Type = "LocationDeal",
     .Id = "locationDeal",
     .Name = Text{"alert-location-deal", "Town pack"},
     .IsExpensive = true,
     .IsOffer = true,
     .Screen = "PopupLocationPackageDeal",
     .Condition = [] { return MayShowPackage(FeaturedDealManager::LocationPackage); },
     .OnTapped = [] { OpenDeal("PopupLocationPackageDeal", FeaturedDealManager::LocationPackage); },
     .OwnIcon = [] { return PictureOf(FeaturedDealManager::LocationPackage); }},
    {.Type = "VideoDeal",
     .Id = "videoDeal",
     .Name = Text{"alert-video-deal", "Big boost"},
     .IsGlobal = true,
     .IsExpensive = true,
     .IsOffer = true,
     .Screen = "Popup4xDeal",
     .Condition = [] { return IsTimeForDeals() && PermanentOffers::Current4xDeal(); },
     .OnTapped = [] { OpenDeal("Popup4xDeal", PermanentOffers::Current4xDeal); },
     .OwnIcon = []() -> const Engine::Sprite* {
       // PictureOf does not fit here, because this setting gives its picture through
       // HudIconSprite.
       const auto deal = PermanentOffers::Current4xDeal();
       return deal ? deal->HudIconSprite() : nullptr;
     }}};

}  // namespace
}  // namespace Tovra
