/*
 * Registers the HUD alerts about places: rooms, strains, bottlenecks, renovation, towns and
 * countries. Each entry pairs a condition with a screen to open, a function to run on a tap, or
 * both. Nothing is remembered between the two: a tap on the country, town or renovation alert asks
 * for its target again, because that target may be gone by then. The helpers that work on a
 * location start from the one being played, and the country and town lookups give nothing while
 * the player is at an event.
 */
#include <algorithm>

#include "game/Core/TutorialGates.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// Rooms, towns and countries.
namespace Tovra {
namespace {

using Language::Text;

// Dereferences without a check, so it may be called only once a game is loaded and has a current
// location.
GrowLocationState& LocationPlayed() { return *BaseComponent::gameState()->CurrentLocationState(); }

// The instance is tested first because the station need not exist. Without one the answer is
// false, and no state is calculated.
bool IsStationAt(ExpandUIState state) {
  return GrowRoomExpandUI::Instance() && GrowRoomExpandUI::CalculateUIState() == state;
}

// Unlike IsStationAt this does not test the instance. It relies on being the tap of an alert whose
// condition has just found the station there.
void LeadToStation() { RoomGuide::ScrollTo(GrowRoomExpandUI::Instance()->Object()); }

// LowestProducingRole gives a single role, so at any one moment at most one of the three
// bottleneck alerts can pass this test. Being the lowest is not enough: the location must also
// count as unbalanced.
template <ManagerRoles Room>
bool HoldsBackTheOthers() {
  return GameStateQuery::Instance()->LowestProducingRole() == Room &&
         GameStateQuery::Instance()->IsProductionUnbalanced(LocationPlayed().LocationId);
}

// For a bottleneck to be reported, the player must be able to do something about it now: the next
// milestone is affordable, and raising the room pays back soon. The room passed in has to be the
// one that belongs to the role, since nothing here compares them.
template <ManagerRoles Room>
bool IsWorthRaising(const RoomState& room) {
  return HoldsBackTheOthers<Room>() && room.CanAffordNextMilestone() &&
         Prospect::PaysSoon(LocationPlayed(), Room);
}

// The kind of event decides first: it must allow replanting and must not make concentrates. A
// running tutorial also holds the alert back, and the tables are looked at only after these tests.
bool MaySortStrains() {
  const EventKind& kind = EventManager::CurrentKind();
  return kind.AllowsReplanting && !kind.MakesConcentrates && !TutorialGates::IsAnyTutorialActive() &&
         BestTables::ShouldSort(LocationPlayed());
}

// The next one, which the player need not have seen on the map.
Engine::Ptr<CountrySetting> UnlockableCountry() {
  // A null result means there is nothing to announce. The country must exist, be enabled in the
  // configuration and be within reach.
  if (EventManager::IsCurrentLocationEvent()) return nullptr;
  const auto next = CountryManager::FindNextCountryToUnlock();
  if (!next || !CountryState(next->Id).IsCountryConfigEnabled()) return nullptr;
  return PlaceOffers::IsWithinReach(*next) ? next : nullptr;
}

// The country is looked up before the map opens. If none qualifies any more, the player still gets
// the map, only without the details.
void OpenCountry() {
  const auto country = UnlockableCountry();
  Screens::Show("SingleCountryMapPopup", {.Source = "hud_alert"});
  if (country) Screens::Show("PopupCountryDetails", {.Key = country->Id, .Source = "hud_alert"});
}

void OpenRenovation() {
  if (const auto town = PlaceOffers::TownToRenovate())
    Screens::Show("PopupPrestigeAvailable", {.Key = town->LocationId, .Source = "hud_alert"});
}

Engine::Ptr<LocationGameSettings> UnlockableTown() {
  return EventManager::IsCurrentLocationEvent() ? nullptr : PlaceOffers::TownToBuy();
}

// Null when no town can be bought, so a caller has to be ready for an alert without a picture of
// its own.
const Engine::Sprite* PictureOfTown() {
  const auto town = UnlockableTown();
  return town ? AssetManager::FindSprite(town->IconName) : nullptr;
}

// Opens nothing at all without a town, since both screens take their keys from it: the map the
// country's, the details the town's.
void OpenTown() {
  const auto town = UnlockableTown();
  if (!town) return;
  Screens::Show("SingleCountryMapPopup", {.Key = town->CountryId, .Source = "hud_alert"});
  Screens::Show("PopupMapDetails", {.Key = town->LocationId, .Number = 1, .Source = "hud_alert"});
}

// The bottling entry pairs the StockRoom role with the ProcessingRoom state, as the two go by
// different names. C++20 requires designated fields to stand in the order of their declaration, so
// a new entry must keep the order seen here.
const HUDAlertRegistration PlaceAlerts{
    {.Type = "ExpansionReady",
     .Id = "expansionReady",
     .Name = Text{"alert-room-ready", "Room built"},
     .Condition = [] { return IsStationAt(ExpandUIState::ExpansionReady); },
     .OnTapped = LeadToStation},
    {.Type = "ExpansionAvailable",
     .Id = "expansionAvailable",
     .Name = Text{"alert-room-available", "New room"},
     .Condition = [] { return IsStationAt(ExpandUIState::PurchaseCanAfford); },
     .OnTapped = LeadToStation},
    {.Type = "Replant",
     .Id = "replant",
     .Name = Text{"alert-replant", "Sort strains"},
     .Needs = Feature::Tables,
     .Screen = "PopupAutoSort",
     .Lesson = "AutoReplantTutorialManager",
     .Condition = MaySortStrains},
    {.Type = "CountryUnlockReady",
     .Id = "countryUnlock",
     .Name = Text{"alert-country", "New country"},
     .Screen = "PopupCountryDetails",
     .Condition = [] { return static_cast<bool>(UnlockableCountry()); },
     .OnTapped = OpenCountry},
    {.Type = "DispensaryBottleneck",
     .Id = "dispBlock",
     .Name = Text{"alert-slow-shop", "Slow sales"},
     .IsExpensive = true,
     .Screen = "PopupIdleDetails",
     .Condition = [] { return IsWorthRaising<ManagerRoles::Dispensary>(*LocationPlayed().Dispensary); }},
    // This misspelling is in saved games.
    {.Type = "ProecessingBottleneck",
     .Id = "bottlerBlock",
     .Name = Text{"alert-slow-bottling", "Slow bottling"},
     .IsExpensive = true,
     .Screen = "PopupIdleDetails",
     .Condition = [] { return IsWorthRaising<ManagerRoles::StockRoom>(*LocationPlayed().ProcessingRoom); }},
    {.Type = "GrowRoomBottleneck",
     .Id = "growBlock",
     .Name = Text{"alert-slow-tables", "Slow tables"},
     .IsExpensive = true,
     .Screen = "PopupIdleDetails",
     .Condition =
         [] {
           // Tables that are still empty are not slow.
           return LocationPlayed().AssignedPlotCount() > 0 && HoldsBackTheOthers<ManagerRoles::GrowRoom>() &&
                  GameStateQuery::GrowRoomUpgradesReady();
         }},
    {.Type = "RenovationReady",
     .Id = "renoReady",
     .Name = Text{"alert-renovation", "Renovate"},
     .IsExpensive = true,
     .Screen = "PopupPrestige",
     .Condition = [] { return static_cast<bool>(PlaceOffers::TownToRenovate()); },
     .OnTapped = OpenRenovation},
    {.Type = "LocationUnlockReady",
     .Id = "locationReady",
     .Name = Text{"alert-town", "New town"},
     .IsExpensive = true,
     .Screen = "SingleCountryMapPopup",
     .Condition = [] { return static_cast<bool>(UnlockableTown()); },
     .OnTapped = OpenTown,
     .OwnIcon = PictureOfTown}};

}  // namespace
}  // namespace Tovra
