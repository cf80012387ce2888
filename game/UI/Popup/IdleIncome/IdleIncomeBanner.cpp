/*
 * Fills the banner for a country or for an event, which are two views of one toggle. ShowFor picks
 * the view and then hands over to the method that fills its pictures and labels. Settings and
 * skins may be absent, so most pictures are set to nothing rather than left from the country shown
 * before.
 */
#include "game/UI/Popup/IdleIncome/IdleIncomeBanner.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"

namespace Tovra {

const Engine::ComponentRegistration<IdleIncomeBanner> RegisteredIdleIncomeBanner;

std::string IdleIncomeBanner::NameOf(const CountryState& country) {
  // An event's own name goes before that of the country setting with the same id.
  if (const auto& event = EventManager::FindEventSetting(country.CountryId)) return event->Name;
  return country.Setting() ? country.Setting()->Name : std::string();
}

void IdleIncomeBanner::ShowFor(const CountryState& country) {
  _bannerToggle->Show(country.IsEvent() ? "Event" : "RFI");
  if (country.IsEvent()) return ShowEvent(country);
  ShowCountry(country);
}

void IdleIncomeBanner::Fields(Engine::FieldList& f) {
  f("BannerToggle", _bannerToggle);
  f("CountryArt", _countryArt);
  f("CountryFlag", _countryFlag);
  f("CountryNameLabel", _countryNameLabel);
  f("EventIcon", _eventIcon);
  f("EventBanner", _eventBanner);
  f("EventNameLabel", _eventNameLabel);
}

void IdleIncomeBanner::ShowCountry(const CountryState& country) {
  const auto setting = country.Setting();
  // Also guards the call to front() below, which needs at least one location. The view is switched
  // by then, but its pictures and labels stay as they were.
  if (!setting || setting->Locations.empty()) return;
  const bool isHere = country.CountryId == gameState()->CurrentCountryId();
  const auto place =
      GameSettingsManager::FindLocation(isHere ? gameState()->CurrentLocationId : setting->Locations.front());
  _countryArt->SetSprite(place ? place->LandmarkIcon() : nullptr);
  _countryFlag->SetSprite(AssetManager::FindSprite(setting->FlagIconName));
  _countryNameLabel->SetText(setting->ShortName());
}

void IdleIncomeBanner::ShowEvent(const CountryState& country) {
  const auto& event = EventManager::FindEventSetting(country.CountryId);
  const auto skin = LocationSkinManager::CurrentLocationSkin();
  _eventIcon->SetSprite(event ? event->EventIcon() : nullptr);
  _eventBanner->SetSprite(skin ? skin->EventBanner : nullptr);
  // Switched off without a sprite, as an image that has none would still be drawn as a plain
  // rectangle.
  _eventBanner->SetEnabled(skin && skin->EventBanner);
  _eventNameLabel->SetText(NameOf(country));
}

}  // namespace Tovra
