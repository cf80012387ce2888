/*
 * Resolves a location id or an event to the data that the look-ups search. The path runs from id
 * to event, from event to balance key, and from there to the balance index; a gap at any step
 * comes out as null. DressedBalanceOf also writes the event's id and looks into the balance's
 * shared strain and manager records, and notes for whom it did so, to avoid repeating the work.
 */
#include "game/Setting/Lookups/Sources.h"

#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventStrainVisualSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/ManagerLookups.h"
#include "game/Setting/Lookups/StrainLookups.h"

namespace Tovra {
namespace {

// Copies looks, names and order, and leaves the rest of the strain, such as its key and rarity, as
// the balance has it. A new visual field must be added here to reach event strains.
void Dress(StrainSetting& strain, const StrainSetting& visual) {
  strain.PlantType = visual.PlantType;
  strain.Order = visual.Order;
  strain.Name = visual.Name;
  strain.Abbreviation = visual.Abbreviation;
  strain.PrefabName = visual.PrefabName;
  strain.BudImageName = visual.BudImageName;
  strain.PotImageName = visual.PotImageName;
  strain.PlantImageName = visual.PlantImageName;
  strain.RemotePrefabContainer = visual.RemotePrefabContainer;
}

void Dress(ManagerSetting& manager, const ManagerSetting& visual) {
  manager.Name = visual.Name;
  manager.SortWeight = visual.SortWeight;
  manager.PrefabName = visual.PrefabName;
  manager.BoostIconName = visual.BoostIconName;
  manager.Boost2IconName = visual.Boost2IconName;
}

// The alternative looks apply when the event names them and is not on its alternative balance key.
// In other cases the usual key is used, which may be empty.
std::string_view StrainVisualKeyOf(const EventSetting& event) {
  const bool showsAlternative = !event.AltStrainVisualKey.empty() && !event.UsesAltBalanceKey();
  return showsAlternative ? event.AltStrainVisualKey : event.StrainVisualKey;
}

}  // namespace

const Engine::Ptr<EventSetting>& Sources::EventAt(std::string_view locationId) {
  return EventLookups::IsEventId(locationId) ? EventLookups::FindEvent(locationId) : NoRecord<EventSetting>;
}

const Engine::Ptr<EventSetting>& Sources::EventOrLive(std::string_view eventId) {
  return eventId.empty() ? EventLookups::LiveOrActiveEventSetting() : EventLookups::FindEvent(eventId);
}

// The index is found by balance key and not by event, so events with the same key can share one.
// It is returned mutable because DressedBalanceOf changes it.
EventBalanceIndex* Sources::BalanceOf(const Engine::Ptr<EventSetting>& event) {
  return event ? EventBalanceStore::FindIndex(event->BalanceKey()) : nullptr;
}

const EventBalanceIndex* Sources::CurrentBalance() {
  return BalanceOf(EventLookups::CurrentLocationEventSetting());
}

const EventBalanceIndex* Sources::LiveBalance() {
  return BalanceOf(EventLookups::LiveOrActiveEventSetting());
}

// Null for an event that is not card-based even if it has a balance, which sends callers to the
// main game's tables.
const EventBalanceIndex* Sources::CardBalanceOf(const Engine::Ptr<EventSetting>& event) {
  return event && event->Kind().IsCardBased ? BalanceOf(event) : nullptr;
}

// Dresses the records in place on first use and again when the event or its strain looks change.
// Call it instead of BalanceOf wherever a strain's or manager's location or looks are read.
const EventBalanceIndex* Sources::DressedBalanceOf(const Engine::Ptr<EventSetting>& event) {
  EventBalanceIndex* index = BalanceOf(event);
  if (!index) return nullptr;
  const std::string_view strainVisualKey = StrainVisualKeyOf(*event);
  // Both parts are compared because the index can be shared between events, and because the visual
  // key of one event depends on whether it uses its alternative balance.
  if (index->DressedFor == event.Get() && index->DressedStrainVisualKey == strainVisualKey) return index;

  for (const auto& strain : index->Balance.CardEventStrains) {
    // Set for each strain, even one without a visual, which gets the id but no new looks.
    strain->LocationId = event->Key;
    if (const auto& visual = StrainLookups::FindCardEventStrainVisual(strain->Key, strainVisualKey))
      Dress(*strain, *visual);
  }
  for (const auto& manager : index->Balance.EventAssignedManagers) {
    const auto& visual = ManagerLookups::FindCardEventManagerVisual(manager->Key, event->ManagerVisualKey);
    if (visual) Dress(*manager, *visual);
  }
  // Noted after both loops, so a look-up called from them must not ask for the dressed balance
  // itself, or it would start the dressing over without end.
  index->DressedFor = event.Get();
  index->DressedStrainVisualKey = strainVisualKey;
  return index;
}

const EventLocationIndex* Sources::LocationOf(const Engine::Ptr<EventSetting>& event) {
  EventBalanceIndex* index = BalanceOf(event);
  return index ? &index->IndexOf(event->LocationSetting()) : nullptr;
}

// A known event answers for itself: without a balance the result is null, and the main game is not
// tried. An id that yields no event is sought among the main locations.
const LocationIndex* Sources::LocationAt(std::string_view locationId) {
  if (const auto& event = EventAt(locationId)) return LocationOf(event);
  return Main().Locations.Find(locationId);
}

}  // namespace Tovra
