#include "game/Managers/Strains/SeedFetching.h"

#include "game/Core/PlayedGame.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra::SeedFetching {
namespace {

// Commons have seeds to spare, and a better one is wanted elsewhere.
Engine::Ptr<StrainState> FindSubstitute() {
  Engine::Ptr<StrainState> best;
  for (const auto& strain : StrainStateQuery::UnlockedStrainsByRarity(RarityLevels::Common)) {
    if (strain->CurrentSeedsAvailable() < 1) continue;
    if (!best || strain->BaseProductionPPS() > best->BaseProductionPPS()) best = strain;
  }
  return best;
}

}  // namespace

Offer OfferFrom(const GrowLocationState& town, const StrainState& strain) {
  const auto& here = PlayedGame::State()->CurrentLocationState();
  if (here->IsEventLocation() || town.LocationId == here->LocationId || strain.CurrentSeedsAvailable() > 0)
    return {};
  for (const auto& table : town.AssignedPlots()) {
    // A golden table takes no other strain.
    if (table->StrainKey != strain.Key || !table->plotSetting()->RequiredStrainKey.empty()) continue;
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

void Accept(const Offer& offer) {
  offer.Table->SetStrainKey(offer.Substitute->Key);
  PlayedGame::State()->Totals->TotalReplantCount++;
}

}  // namespace Tovra::SeedFetching
