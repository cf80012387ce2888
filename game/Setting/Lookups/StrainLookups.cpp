/*
 * Finds strain cards, their properties and their levels in the main game, and in card events as a
 * second source. CardEventOfStrain ties a strain key to the live card event, and the look-ups by
 * key build on it. Strains of an event are handed out through DressedBalanceOf, so they carry the
 * event's id and looks; rows of numbers come from the undressed balance.
 */
#include "game/Setting/Lookups/StrainLookups.h"

#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/StrainSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

// The live event, if it is card-based and has that strain.
const Engine::Ptr<EventSetting>& CardEventOfStrain(std::string_view strainKey) {
  const auto& event = EventLookups::LiveOrActiveEventSetting();
  // Only the presence of the strain matters here, so the undressed balance is enough and no
  // records are changed.
  return FindIn(CardBalanceOf(event), &EventBalanceIndex::Strains, strainKey) ? event
                                                                              : NoRecord<EventSetting>;
}

}  // namespace

// The main game wins if both have the key. If the live card event lacks the strain too, the null
// passes through DressedBalanceOf and FindIn and ends as an ordinary miss.
const Engine::Ptr<StrainSetting>& StrainLookups::FindStrain(std::string_view key) {
  const auto& strain = Main().Strains.Find(key);
  return strain ? strain : FindIn(DressedBalanceOf(CardEventOfStrain(key)), &EventBalanceIndex::Strains, key);
}

// Searches the named event alone, with no fallback to the main game and no test that the event is
// card-based.
const Engine::Ptr<StrainSetting>& StrainLookups::FindCardEventStrain(std::string_view strainKey,
                                                                     std::string_view eventId) {
  return FindIn(DressedBalanceOf(EventOrLive(eventId)), &EventBalanceIndex::Strains, strainKey);
}

// DressedBalanceOf calls this while dressing, so it must read the plain index and not a dressed
// strain.
const Engine::Ptr<EventStrainVisualSetting>& StrainLookups::FindCardEventStrainVisual(
    std::string_view strainKey, std::string_view visualKey) {
  return visualKey.empty() ? NoRecord<EventStrainVisualSetting>
                           : Main().StrainVisuals.Find(strainKey, visualKey);
}

RecordSpan<StrainSetting> StrainLookups::FindStrainsByLocation(std::string_view locationId) {
  const auto& event = EventLookups::CurrentLocationEventSetting();
  // The main game's list serves unless the id is an event's and the player stands in a card event
  // with a balance. Past this point the event is known to exist.
  if (!EventLookups::IsEventId(locationId) || !CardBalanceOf(event))
    return Main().StrainsByLocation.Find(locationId);
  // While the player is in one card event, another event's id gives an empty list, not the main
  // game's.
  if (locationId != event->Key) return {};
  // The pointer needs no test, because CardBalanceOf has already found the balance of this same
  // event.
  return DressedBalanceOf(event)->Balance.CardEventStrains;
}

RecordSpan<StrainSetting> StrainLookups::FindStrainsByRarity(RarityLevels rarity) {
  return Main().StrainsByRarity.Find(rarity);
}

RecordSpan<StrainSetting> StrainLookups::GetRowStrainSettingsCache() { return Document().Strains; }

const Engine::Ptr<StrainPropertySetting>& StrainLookups::FindStrainPropertyLevel(int level,
                                                                                 std::string_view strainKey) {
  const auto& row = Main().StrainProperties.Find(strainKey, level);
  // BalanceOf is enough, since CardEventOfStrain returns an event only if it is card-based.
  return row ? row
             : FindIn(BalanceOf(CardEventOfStrain(strainKey)), &EventBalanceIndex::StrainProperties,
                      strainKey, level);
}

const Engine::Ptr<StrainLevelSettings>& StrainLookups::FindStrainLevel(int level, std::string_view strainKey,
                                                                       std::string_view locationIdContext) {
  const auto& strain = FindStrain(strainKey);
  if (!strain) return NoRecord<StrainLevelSettings>;
  // A strain of the live card event takes its levels from that event, whatever location the caller
  // passed. With the id of a main location as context, it would otherwise be looked up in the main
  // game's table.
  if (const auto& event = CardEventOfStrain(strainKey)) locationIdContext = event->Key;
  return FindStrainLevel(level, strain->Rarity, locationIdContext);
}

// Levels depend on rarity and not on the single strain. Card events use their own table with no
// fallback for a missing level; other events and main locations share the main game's. An empty
// context means the current location.
const Engine::Ptr<StrainLevelSettings>& StrainLookups::FindStrainLevel(int level, RarityLevels rarityType,
                                                                       std::string_view locationIdContext) {
  const EventBalanceIndex* balance = CardBalanceOf(EventAt(OrCurrentLocation(locationIdContext)));
  return (balance ? balance->StrainLevels : Main().StrainLevels).Find(rarityType, level);
}

}  // namespace Tovra
