/*
 * Chooses the icon and the frame color of a consumable boost. Away from events the icon depends on
 * the country; at an event, instant income takes its picture from the event's currency skin if it
 * can.
 */
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/RarityColors.h"

namespace Tovra {

const Engine::Sprite* ConsumableBoostSetting::IconSprite(std::string_view locationId) const {
  const std::string_view place = Sources::OrCurrentLocation(locationId);
  const auto& event = Sources::EventAt(place);
  if (!event) {
    const auto& location = GameSettingsManager::FindLocation(place);
    // A place without a location record is treated as the player's current country.
    return AssetManager::FindSprite(
        IconNameForCountry(location ? location->CountryId : Sources::Player().CurrentCountryId()));
  }
  const auto skin = IsInstantIncome() ? event->currencySkin() : nullptr;
  const Engine::Sprite* cash = skin ? skin->GetCashSprite(CurrencySkin::NameToSpriteType(Icon)) : nullptr;
  // Reached with null for a boost without instant income, an event without a skin, or a skin
  // without that sprite.
  return cash ? cash : AssetManager::FindSprite(Icon);
}

Engine::Color ConsumableBoostSetting::FrameColor() const { return RarityColors::Lookup(Rarity); }

}  // namespace Tovra
