/*
 * Plants a strain on one table with Replant, or redistributes those of a whole location with Sort,
 * which pairs ranked tables with ranked strains by their position. The sorting runs inside one
 * SaveOnce call together with its time stamp and tutorial mark.
 */
#include "game/Managers/Strains/BestTables.h"

#include <algorithm>

#include "game/Core/Events/LocationEvents.h"
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra::BestTables {

void Replant(PlotState& table, const std::string& strain) {
  // Without this, tables that already have the right strain would count as replanted in every
  // sorting.
  if (table.StrainKey == strain) return;
  table.SetStrainKey(strain);
  GameState& game = *BaseNonComponent::gameState();
  game.Totals->TotalReplantCount++;
  // Tables elsewhere change in the state alone, since the floor and its listeners deal with the
  // current location.
  if (table.LocationId != game.CurrentLocationId) return;
  Presentation::Current().Floor().RefreshPlot(table.Index, false);
  GameEvents::Trigger_PlotAssigned(table.Index);
}

double SecondsToFreeSort() { return TimerManager::Instance()->GetTimeLeft(CooldownTimer); }

bool ShouldSort(const GrowLocationState& location) {
  // The last second of the cooldown already counts as over.
  return SecondsToFreeSort() <= 1 && location.GrowRoom->ShouldShowAutoSort();
}

bool CanSort(const GrowLocationState& location) {
  return location.GrowRoom->PlotStatesSortedByBasePPSIgnoreRequireStrain().size() >= 2;
}

void Sort(GrowLocationState& location) {
  SaveRequests::SaveOnce("Sorting the strains", [&] {
    GrowRoomState& room = *location.GrowRoom;
    // Both lists are made before the first table changes, because replanting alters the strains
    // they are drawn from.
    const auto tables = room.PlotStatesSortedByBasePPSIgnoreRequireStrain();
    const auto strains = room.StrainsSortedByBasePPSIgnoreRequireStrain();
    // The shorter list sets the end: with 5 tables and 4 strains, the fifth table keeps what it
    // has.
    for (std::size_t index = 0; index < std::min(tables.size(), strains.size()); index++)
      Replant(*tables[index], strains[index]->Key);
    Presentation::Current().PlaySound("Plant-Planted");
    location.TimeLastAutoSorted = TimeManager::Time();
    room.TimeLastAutoSortImbalanceCheck = 0;
    BaseNonComponent::gameState()->Guidance->HasCompletedAutoReplantTutorial = true;
  });
}

}  // namespace Tovra::BestTables
