/*
 * Finds manager cards, their levels and their upgrades, both in the main configuration and in the
 * balance of events. Which source goes first depends on the look-up: managers and upgrades try the
 * main game before the event, levels try the event before the main game, and the lists by country
 * take one source or the other. A level asked for by manager id goes through the manager's record
 * to get its rarity, and then on to the look-up by rarity.
 */
#include "game/Setting/Lookups/ManagerLookups.h"

#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ManagerSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

// The live event, if it is card-based and has that manager.
const Engine::Ptr<EventSetting>& CardEventOfManager(std::string_view managerKey) {
  // The plain balance is enough here, since only the presence of the manager counts;
  // FindCardEventManager then fetches the dressed record.
  const auto& event = EventLookups::LiveOrActiveEventSetting();
  return FindIn(CardBalanceOf(event), &EventBalanceIndex::Managers, managerKey) ? event
                                                                                : NoRecord<EventSetting>;
}

std::string_view OrCurrentCountry(std::string_view countryId) {
  return countryId.empty() ? Player().CurrentCountryId() : countryId;
}

}  // namespace

const Engine::Ptr<ManagerSetting>& ManagerLookups::FindManager(std::string_view key,
                                                               std::string_view locationIdContext) {
  // The order decides when a key occurs twice: the main game wins, then the live card event, then
  // the event at the given location.
  if (const auto& manager = Main().Managers.Find(key)) return manager;
  if (const auto& event = CardEventOfManager(key)) return FindCardEventManager(key, event->Key);
  // This last step takes any event with a balance, card-based or not, and gives the manager
  // without the event's looks.
  return FindIn(BalanceOf(EventAt(OrCurrentLocation(locationIdContext))), &EventBalanceIndex::Managers, key);
}

const Engine::Ptr<ManagerSetting>& ManagerLookups::FindCardEventManager(std::string_view managerKey,
                                                                        std::string_view eventId) {
  return FindIn(DressedBalanceOf(EventOrLive(eventId)), &EventBalanceIndex::Managers, managerKey);
}

const Engine::Ptr<EventManagerVisualSetting>& ManagerLookups::FindCardEventManagerVisual(
    std::string_view managerKey, std::string_view visualKey) {
  // An empty visual key means no special look, so it is answered without a search.
  return visualKey.empty() ? NoRecord<EventManagerVisualSetting>
                           : Main().ManagerVisuals.Find(managerKey, visualKey);
}

RecordSpan<ManagerSetting> ManagerLookups::FindManagersByRarity(RarityLevels rarity) {
  return Main().ManagersByRarity.Find(rarity);
}

RecordSpan<ManagerSetting> ManagerLookups::FindManagersForCountry(std::string_view countryId) {
  countryId = OrCurrentCountry(countryId);
  // The country id may be an event's id. This comes before the check below because an event's
  // managers do not depend on a country being enabled.
  if (const EventBalanceIndex* balance = DressedBalanceOf(EventAt(countryId)))
    return balance->Balance.EventAssignedManagers;
  if (!Player().IsCountryConfigEnabled(countryId)) return {};
  return Main().ManagersByCountry.Find(countryId);
}

RecordSpan<ManagerSetting> ManagerLookups::FindManagersForCountry(ManagerRoles room,
                                                                  std::string_view countryId) {
  countryId = OrCurrentCountry(countryId);
  // Same order as in the overload without a role: the event first, then the enabled check, then
  // the main game.
  if (const EventBalanceIndex* balance = DressedBalanceOf(EventAt(countryId)))
    return balance->ManagersByRole.Find(room);
  if (!Player().IsCountryConfigEnabled(countryId)) return {};
  return Main().ManagersByCountryAndRole.Find(countryId, room);
}

const Engine::Ptr<ManagerLevelSettings>& ManagerLookups::FindManagerLevel(
    int level, std::string_view managerId, std::string_view locationIdContext) {
  const auto& manager = FindManager(managerId);
  if (!manager) return NoRecord<ManagerLevelSettings>;
  // If the live card event has this manager, its key replaces the location given by the caller, so
  // that the level row comes from the balance to which the card belongs.
  if (const auto& event = CardEventOfManager(managerId)) locationIdContext = event->Key;
  return FindManagerLevel(level, manager->Rarity, locationIdContext);
}

const Engine::Ptr<ManagerLevelSettings>& ManagerLookups::FindManagerLevel(
    int level, RarityLevels rarityType, std::string_view locationIdContext) {
  const EventBalanceIndex* balance = CardBalanceOf(EventAt(OrCurrentLocation(locationIdContext)));
  const auto& row = FindIn(balance, &EventBalanceIndex::ManagerLevels, rarityType, level);
  // An event may set only some levels; for the others the main game's row for the same rarity and
  // level applies.
  return row ? row : Main().ManagerLevels.Find(rarityType, level);
}

const Engine::Ptr<ManagerUpgradeSettings>& ManagerLookups::FindManagerUpgradeLevel(
    int level, std::string_view managerId) {
  const auto& row = Main().ManagerUpgrades.Find(managerId, level);
  // The reverse of the levels: the live event is asked only if the main game has no row for this
  // manager and level.
  return row ? row : FindIn(LiveBalance(), &EventBalanceIndex::ManagerUpgrades, managerId, level);
}

}  // namespace Tovra
