/*
 * Gives countries and locations their cash pictures, currency names and landmark icons. An event
 * at the place takes precedence: its currency skin supplies the cash pictures and its own icon
 * stands for the landmark. Elsewhere the names in the settings are looked up.
 */
#include "game/Managers/Documents/LocalizationManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"

namespace Tovra {
namespace {

Engine::Ref<CurrencySkin> CurrencySkinOf(std::string_view countryId) {
  const auto& event = Sources::EventAt(countryId);
  // Null both without an event and for an event whose skin is not found; the callers then use the
  // country's own sprite names.
  return event ? event->currencySkin() : nullptr;
}

}  // namespace

const Engine::Sprite* CountrySetting::CashIconSprite() const {
  const auto skin = CurrencySkinOf(Id);
  return skin ? skin->Currency : AssetManager::FindSprite(CashIconName);
}

const Engine::Sprite* CountrySetting::CashStackIconSprite() const {
  const auto skin = CurrencySkinOf(Id);
  return skin ? skin->CashStack : AssetManager::FindSprite(CashStackIconName());
}

const Engine::Sprite* CountrySetting::CashJarIconSprite() const {
  const auto skin = CurrencySkinOf(Id);
  return skin ? skin->CashOffer1 : AssetManager::FindSprite(CashJarIconName());
}

std::string LocationGameSettings::CurrencyName(const std::string& ending) const {
  // The default location adds nothing to the key: with the ending "X" it asks for
  // "[#Names.Currency.X]".
  const std::string location = LocationId == "Default" ? "" : LocationId;
  return LocalizationManager::Instance()->Resolve("[#Names.Currency." + location + ending + "]");
}

const Engine::Sprite* LocationGameSettings::LandmarkIcon() const {
  const auto& event = Sources::EventAt(LocationId);
  return event ? event->EventIcon() : AssetManager::FindSprite(LandmarkIconName);
}

}  // namespace Tovra
