#include "tools/lab/SignPromises.h"

#include <algorithm>

#include "game/Economy/GameStateQuery.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/State/Cards/CardLists.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedTotals.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

double Profit() { return GameStateQuery::Instance()->ProfitPerSecond(); }

// One that is being built is half of a room.
double Rooms() {
  const GrowLocationState& here = *State().CurrentLocationState();
  return here.ExpansionsAdded + (RoomExpansion::HasStarted(here) ? 0.5 : 0);
}

// Planted and raised.
double Tables() {
  return State().Totals->TotalTablesPurchased + State().Totals->TotalTablesUpgraded + Rooms();
}

double Towns() { return GameStateQuery::LocationUnlockedCount(); }

double Countries() { return static_cast<double>(GameStateQuery::AllUnlockedCountries().size()); }

double Renovations() { return State().Totals->TotalRenovationCount; }

double StrainLevels() { return CardLists::Sum(StrainStateQuery::UnlockedStrains(), CardLists::LevelUps); }

double ManagerLevels() {
  return CardLists::Sum(ManagerStateQuery::UnlockedManagers(), CardLists::LevelUps) +
         CardLists::Sum(CardLists::ManagersOf(EventQueries::CurrentLocationEventState()),
                        CardLists::LevelUps);
}

const SignPromise Alerts[] = {
    {"ExpansionReady", {"GrowRoomExpandUI/Open"}, Rooms},
    {"ExpansionAvailable", {"GrowRoomExpandUI/Buy"}, Rooms},
    {"Replant", {"PopupAutoSort/Sort"}, Profit},
    {"DispensaryBottleneck", {"PopupIdleDetails/GoButton", "PopupDispensaryDetails/UpgradeButton"}, Profit},
    {"ProecessingBottleneck",
     {"PopupIdleDetails/GoButton", "PopupProcessingRoomDetails/UpgradeButton"},
     Profit},
    {"GrowRoomBottleneck",
     {"PopupIdleDetails/GoButton", SignPromise::InTheMiddle, "PickUnlockedStrainList/Choice/Select"},
     Tables},
    {"RenovationReady", {"PopupPrestigeAvailable/Travel", "PopupPrestige/Renovate"}, Renovations},
    {"LocationUnlockReady", {"PopupMapDetails/Unlock"}, Towns},
    {"CountryUnlockReady", {"PopupCountryDetails/Unlock"}, Countries},
};

const SignPromise Badges[] = {
    {"StrainsButtonController/BadgeRoot",
     {"StrainsButtonController/Button", "PopupStrains/PopupStrainsListItem#1/Card",
      "PopupStrainDetails/UpgradeButton"},
     StrainLevels},
    {"ManagerListButton/BadgeRoot",
     {"ManagerListButton/Button", "PopupManagerCollection/ShineRoot", "PopupManagerDetails/Upgrade"},
     ManagerLevels},
    {"TopLocationInfo/BadgeRoot",
     {"HUDController/LocationInfoComponent/Button", "PopupPrestige/Renovate"},
     Renovations},
    {"PrestigeMapButtonController/BadgeRoot",
     {"MapButtonController/Button", "SingleCountryMapPopup/renovationDot", "SingleCountryMapPopup/Renovation",
      "PopupPrestigeAvailable/Travel", "PopupPrestige/Renovate"},
     Renovations},
};

}  // namespace

const SignPromise* SignPromise::OfAlert(std::string_view type) {
  const auto found = std::ranges::find(Alerts, type, &SignPromise::Sign);
  return found == std::end(Alerts) ? nullptr : found;
}

std::span<const SignPromise> SignPromise::OfBadges() { return Badges; }

}  // namespace Tools::Lab
