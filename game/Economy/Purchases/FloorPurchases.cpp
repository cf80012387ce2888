/*
 * Sells the tables of a location and the automation of its rooms. OfferOf names the first thing
 * that keeps an empty table from being planted, and CanPlant reduces that to yes or no. BuyTable
 * does not ask either of them: it tests only what it needs itself, and the payment. What a
 * purchase changes is done in the callback given to DeductCash, so payment and delivery stay
 * together.
 */
#include "game/Economy/Purchases/FloorPurchases.h"

#include "game/Core/Money.h"
#include "game/Core/PlayedGame.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra::FloorPurchases {

namespace {

// Raises two counters: the global one, and either that of the location's event or the regular one,
// never both.
void CountTable(const GrowLocationState& location) {
  GameState& game = *PlayedGame::State();
  game.Totals->GlobalTablesPurchased++;
  const auto& event = game.Challenges->FindEventState(location.LocationId);
  (event ? event->TotalTablesPurchased : game.Totals->TotalTablesPurchased)++;
}

// The table with index 1 has no predecessor, so it passes even where its setting requires one.
bool HasNeighbour(const PlotState& table) {
  if (!table.plotSetting()->RequiresPrevious || table.Index <= 1) return true;
  const auto before = table.locationState()->FindPlot(table.Index - 1);
  return before && before->IsAssigned();
}

}  // namespace

// The order of the tests decides what the player is told: a table that lacks both its neighbour
// and the cash answers NeedsNeighbour. Cash comes last, so NeedsCash means that nothing else is
// missing.
TableOffer OfferOf(const PlotState& table) {
  using enum TableOffer;
  if (table.IsAssigned()) return Planted;
  const PlotSetting& setting = *table.plotSetting();
  if (!HasNeighbour(table)) return NeedsNeighbour;
  const auto location = table.locationState();
  if (!setting.RequiredStrainKey.empty()) {
    const auto strain = PlayedGame::State()->FindStrainState(setting.RequiredStrainKey, table.LocationId);
    if (!strain || strain->Level < setting.RequiredStrainLevel) return NeedsStrainLevel;
    // At an event the level of the required strain is enough, and its seeds are not counted.
    if (!location->IsEventLocation() && strain->CurrentSeedsAvailable() < 1) return NeedsSeeds;
  } else if (!StrainStateQuery::HasSeedsAt(table.LocationId)) {
    return NeedsSeeds;
  }
  return location->countryState()->HasCash(setting.UnlockCost()) ? Ready : NeedsCash;
}

bool CanPlant(const PlotState& table) { return table.plotSetting() && OfferOf(table) == TableOffer::Ready; }

bool BuyTable(PlotState& table, std::string_view strainKey) {
  const auto location = table.locationState();
  if (table.IsAssigned() || strainKey.empty() || !table.plotSetting() || !location) return false;
  const double price = table.plotSetting()->UnlockCost();
  return location->DeductCash(price, [&] {
    location->CashSpentUpgradingGrowRoom = Money::Sum(location->CashSpentUpgradingGrowRoom, price);
    location->CreateBuiltPlotGroups();
    const auto strain = PlayedGame::State()->FindOrCreateStrainState(strainKey, table.LocationId);
    // A strain that is unlocked already keeps its level. A new one goes from locked to level 1,
    // which is why all rates are marked as changed and not just those of this location.
    if (strain && !strain->IsUnlocked()) {
      strain->Level = 1;
      RateMarks::EverythingChanged();
    }
    table.SetStrainKey(strainKey);
    CountTable(*location);
  });
}

// Also Money::NotForSale for a location without a setting and for a role that is none of the three
// rooms.
double AutomationPrice(const GrowLocationState& location, ManagerRoles room) {
  const auto& setting = location.LocationSetting();
  if (!setting) return Money::NotForSale;
  if (room == ManagerRoles::GrowRoom && !location.GrowRoom->IsAutomated())
    return setting->AutomateGrowRoomCost;
  if (room == ManagerRoles::StockRoom && !location.ProcessingRoom->IsAutomated())
    return setting->AutomateProcessingCost;
  if (room == ManagerRoles::Dispensary && !location.Dispensary->IsAutomated())
    return setting->AutomateDispensaryCost;
  return Money::NotForSale;
}

// Has no test of its own for a room that is automated already. That case reaches DeductCash as the
// price Money::NotForSale.
bool Automate(GrowLocationState& location, ManagerRoles room) {
  return location.DeductCash(AutomationPrice(location, room), [&] {
    if (room == ManagerRoles::GrowRoom) location.GrowRoom->SetIsAutomated(true);
    if (room == ManagerRoles::StockRoom) location.ProcessingRoom->SetIsAutomated(true);
    if (room == ManagerRoles::Dispensary) location.Dispensary->SetIsAutomated(true);
  });
}

}  // namespace Tovra::FloorPurchases
