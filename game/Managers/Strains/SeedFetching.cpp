/*
 * Looks for a planted strain whose table can take another one, so that its seed comes free.
 * OfferFor tries the other towns through OfferOf and OfferFrom before it turns to the tables of
 * the current location. The search changes nothing; it returns an Offer, which is false when
 * empty, and only Accept replants the tables.
 */
#include "game/Managers/Strains/SeedFetching.h"

#include "game/Core/PlayedGame.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra::SeedFetching {
namespace {

// Commons have seeds to spare, and a better one is wanted elsewhere. An event has few strains.
Engine::Ptr<StrainState> FindSubstitute() {
  Engine::Ptr<StrainState> best;
  for (const auto& strain :
       EventQueries::IsCurrentLocationEvent()
           ? StrainStateQuery::StrainStatesByLocation(PlayedGame::State()->CurrentLocationId)
           : StrainStateQuery::UnlockedStrainsByRarity(RarityLevels::Common)) {
    if (strain->CurrentSeedsAvailable() < 1) continue;
    // Among equals the first one found stays.
    if (!best || strain->BaseProductionPPS() > best->BaseProductionPPS()) best = strain;
  }
  return best;
}

// A golden table takes no other strain.
bool CanGiveAway(const PlotState& table, const StrainState& strain) {
  return table.StrainKey == strain.Key && table.plotSetting()->RequiredStrainKey.empty();
}

}  // namespace

Offer OfferFrom(const GrowLocationState& town, const StrainState& strain) {
  const auto& here = PlayedGame::State()->CurrentLocationState();
  if (here->IsEventLocation() || town.LocationId == here->LocationId || strain.CurrentSeedsAvailable() > 0)
    return {};
  for (const auto& table : town.AssignedPlots()) {
    if (!CanGiveAway(*table, strain)) continue;
    // The strain cannot come up as its own substitute: it has no seeds left at this point, and a
    // substitute needs at least one.
    if (const auto substitute = FindSubstitute()) return {table, substitute};
  }
  return {};
}

Offer OfferOf(const StrainState& strain) {
  for (const auto& town : EconomyQueries::AllUnlockedNonEventLocations()) {
    if (Offer offer = OfferFrom(*town, strain)) return offer;
  }
  return {};
}

Offer OfferFor(const Engine::Ptr<PlotState>& table, const StrainState& strain) {
  // At an event OfferFrom has nothing to offer, so the search goes straight on to the neighbours.
  if (Offer elsewhere = OfferOf(strain)) return elsewhere;
  GrowLocationState& here = *PlayedGame::State()->CurrentLocationState();
  if (table->LocationId != here.LocationId || table->StrainKey == strain.Key ||
      strain.CurrentSeedsAvailable() > 0)
    return {};
  Engine::Ptr<PlotState> weakest;
  double least = 0;
  for (const auto& neighbour : here.AssignedPlots()) {
    if (!CanGiveAway(*neighbour, strain)) continue;
    // Measured without the strain, so that the tables themselves are compared and not what grows
    // on them. Outputs of 30, 20 and 20 give the second table.
    const double output =
        GameStateQuery::Instance()->GetPlotOutputWithoutStrain(here, neighbour->Index, neighbour->Level);
    if (weakest && output >= least) continue;
    weakest = neighbour;
    least = output;
  }
  // A planted table hands its own strain to the neighbour, which takes no spare seed. An empty one
  // has nothing to trade, so a substitute with a seed is needed and no partner is set.
  const bool changePlaces = table->IsAssigned();
  const auto substitute =
      changePlaces ? PlayedGame::State()->FindStrainState(table->StrainKey) : FindSubstitute();
  if (!weakest || !substitute) return {};
  return {weakest, substitute, changePlaces ? table : nullptr};
}

// The offer must not be empty, as its table and substitute are used unchecked. Without a partner
// the fetched strain is planted nowhere here; that is left to the caller.
void Accept(const Offer& offer) {
  // A copy, taken first because the next line overwrites the key on that table.
  const std::string fetched = offer.Table->StrainKey;
  BestTables::Replant(*offer.Table, offer.Substitute->Key);
  if (offer.Partner) BestTables::Replant(*offer.Partner, fetched);
}

}  // namespace Tovra::SeedFetching
