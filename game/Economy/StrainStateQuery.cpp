/*
 * Answers questions about the player's strains by building a list of records, filtering it, and
 * then counting, adding up or picking from it. The lists start from the main game's settings, from
 * the current event's records, or from both, depending on whether the current event is card based.
 * Little is kept between calls: only HasSeeds remembers its answer, and it searches again when
 * RateWatch has seen a change. The last group of methods looks at the tables of the current
 * location, where it compares prices with the cash in hand and works out what a strain would earn.
 */
#include "game/Economy/StrainStateQuery.h"

#include <cmath>

#include "engine/Scene/Registration.h"
#include "game/Core/PlayedGame.h"
#include "game/Core/RateWatch.h"
#include "game/Economy/ConcentrateIncome.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/TableFormula.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/CardLists.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

using namespace CardLists;
using Strains = StrainStateQuery::Strains;

const Engine::ComponentRegistration<StrainStateQuery> RegisteredStrainStateQuery;

Strains Records() { return RecordsOf(StrainStateQuery::AllMainGameStrainSettings()); }

Strains Unlocked(Strains strains) { return Where(std::move(strains), &StrainState::IsUnlocked); }

Strains UnlockedOfRarity(RarityLevels rarity) {
  return Unlocked(RecordsOf(StrainStateQuery::StrainSettingsByRarity(rarity)));
}

// Leaves out strains at their highest level, for which there is no next one. It does not ask
// whether a strain is unlocked.
Strains WithCardsForNextLevel(Strains strains) {
  return Where(std::move(strains), std::not_fn(&StrainState::isMaxPropertyLevel), HasCards);
}

// A strain without a setting counts as one of the main game.
bool IsOfEvent(const StrainState& strain) {
  return strain.strainSetting() && strain.strainSetting()->IsEventStrain();
}

template <class Value>
int Total(const Strains& strains, Value value) {
  return SafeConvert::ToInt(Sum(strains, value));
}

// Needs a loaded game, which the callers here make sure of by asking Here() first. Without a
// current country the cash is 0.
double CashInHand() {
  const auto& country = BaseComponent::gameState()->CurrentCountryState();
  return country ? country->Cash() : 0;
}

Engine::Ptr<GrowLocationState> Here() {
  const auto& game = BaseComponent::gameState();
  return game ? game->CurrentLocationState() : nullptr;
}

// Stops at the first strain with a seed to spare, and makes no list on the way. The event's own
// strains are tried before those of the main game.
bool FindSeeds() {
  const auto& game = PlayedGame::State();
  if (!game) return false;
  const auto hasSeeds = [](const Engine::Ptr<StrainState>& strain) {
    return strain && strain->IsUnlocked() && strain->CurrentSeedsAvailable() > 0;
  };
  // Outside a card event this stays null, and only the main game's strains are searched.
  const auto& event =
      EventQueries::CurrentKind().IsCardBased ? EventQueries::CurrentLocationEventState() : nullptr;
  return (event && std::ranges::any_of(event->EventStrains,
                                       [&](const auto& entry) { return hasSeeds(entry.second); })) ||
         std::ranges::any_of(StrainStateQuery::AllMainGameStrainSettings(), [&](const auto& setting) {
           return hasSeeds(game->FindStrainState(setting->Key, {}));
         });
}

double ProductionAt(GrowLocationState& location, const PlotSetting& plot, std::string_view strainKey) {
  // A planted table answers with its own level but with the strain asked about, so the player can
  // compare a swap. An empty one goes on to the reckoning below.
  if (const auto table = location.FindOrCreatePlot(plot.Index); table && !table->StrainKey.empty())
    return GameStateQuery::Instance()
        ->GetPlotProductionStats(location, plot.Index, table->Level, strainKey)
        .ProfitPerSecond();

  // As it will grow there from the first moment on.
  const auto strain = TableFormula::StrainFactors::Of(strainKey, plot.LocationId);
  // A strain without a duration yields nothing, and Produce is not asked.
  if (!strain.Duration) return 0;
  // The table passed here is a temporary one, so the record in the location is not touched by the
  // trial.
  return TableFormula::Produce(PlotState(plot.LocationId, plot.Index), &plot, strain, {},
                               TableFormula::LocationFactors::Of(location))
      .ProfitPerSecond();
}

}  // namespace

RecordSpan<StrainSetting> StrainStateQuery::AllMainGameStrainSettings() {
  return GameSettingsManager::Settings().Strains;
}

RecordSpan<StrainSetting> StrainStateQuery::LocationEligibleStrainSettings() {
  // In a card event the strains are looked up by the current location's id, so a game must be
  // loaded then.
  return EventQueries::CurrentKind().IsCardBased
             ? GameSettingsManager::FindStrainsByLocation(gameState()->CurrentLocationId)
             : AllMainGameStrainSettings();
}

RecordSpan<StrainSetting> StrainStateQuery::StrainSettingsByRarity(RarityLevels rarity) {
  return GameSettingsManager::FindStrainsByRarity(rarity);
}

int StrainStateQuery::AllNonEventStrainSettingsCount() {
  return static_cast<int>(std::ranges::count_if(AllMainGameStrainSettings(),
                                                [](const auto& strain) { return !strain->IsEventStrain(); }));
}

Strains StrainStateQuery::StrainStatesByLocation(std::string_view locationId) {
  // An event keeps its strains in its own record; the other locations share the player's one
  // collection.
  if (EventQueries::IsEventId(locationId)) return StrainsOf(EventQueries::FindEventState(locationId));
  Strains strains;
  if (!gameState()) return strains;
  for (const auto& [key, strain] : gameState()->Business->AllStrains) {
    if (strain) strains.push_back(strain);
  }
  return strains;
}

Strains StrainStateQuery::UnlockedStrains() {
  Strains strains;
  if (EventQueries::CurrentKind().IsCardBased) strains = StrainsOf(EventQueries::CurrentLocationEventState());
  // The main game's strains are appended behind the event's, and the filter for unlocked ones then
  // runs over both.
  std::ranges::copy(Records(), std::back_inserter(strains));
  return Unlocked(std::move(strains));
}

Strains StrainStateQuery::UnlockedStrainsByRarity(RarityLevels rarity) {
  // Event strains are dropped here, while StrainsUnlockedByRarity counts them as well, so the two
  // can differ.
  return Where(UnlockedOfRarity(rarity), std::not_fn(IsOfEvent));
}

Strains StrainStateQuery::UnlockedStrainsWithSeeds() {
  // The number itself serves as the test: a strain with 0 seeds falls out.
  return Where(UnlockedStrains(), &StrainState::CurrentSeedsAvailable);
}

Strains StrainStateQuery::UnlockedEventStrains() {
  return Where(Unlocked(RecordsOf(LocationEligibleStrainSettings())), IsOfEvent);
}

Strains StrainStateQuery::LockedStrains() { return Where(Records(), std::not_fn(&StrainState::IsUnlocked)); }

int StrainStateQuery::TotalStrainsUnlocked() { return Count(Unlocked(Records())); }

int StrainStateQuery::StrainsUnlockedByRarity(RarityLevels rarity) { return Count(UnlockedOfRarity(rarity)); }

int StrainStateQuery::TotalStrainLevelUps() { return Total(UnlockedStrains(), LevelUps); }

int StrainStateQuery::GetHighestLevelByRarity(RarityLevels rarity) {
  return Highest(UnlockedOfRarity(rarity), &StrainState::Level);
}

int StrainStateQuery::TotalSeedsAvailable() {
  return Total(UnlockedStrains(), &StrainState::CurrentSeedsAvailable);
}

// The answer is shared by all callers. Whatever alters seeds has to reach RateWatch, for instance
// through RateMarks::LocationChanged, or the old answer stands.
bool StrainStateQuery::HasSeeds() {
  static RateWatch causes;
  static bool hasSeeds = false;
  // Planting and new levels change the rates, too.
  if (causes.HasChanged()) hasSeeds = FindSeeds();
  return hasSeeds;
}

bool StrainStateQuery::HasSeedsAt(std::string_view locationId) {
  const bool isEvent = EventQueries::IsEventId(locationId);
  // If the location is of the same kind as the current one, event or main game, the remembered
  // answer will do. Otherwise the seeds must be counted as they would be over there.
  if (isEvent == EventQueries::IsCurrentLocationEvent()) return HasSeeds();
  // An event without cards deals its seeds out, so the strain's own maximum holds; elsewhere the
  // level's placement limit does, or 0 without a level.
  const bool areDealtOut = isEvent && !EventQueries::KindAt(locationId).IsCardBased;
  return std::ranges::any_of(StrainStatesByLocation(locationId), [&](const auto& strain) {
    const auto& level = strain->CurrentLevelSettingsForLocation(locationId);
    const int seeds = areDealtOut ? strain->MaxSeedsAvailable() : level ? level->PlacementLimit : 0;
    // Main locations draw on one supply, so plants in all of them are subtracted; an event counts
    // only its own tables. With a limit of 3, 2 planted leave a seed and 3 leave none.
    const int planted =
        isEvent ? strain->CurrentPlacementCountByLocation(locationId) : strain->PlacementCountInMainGame();
    return strain->IsUnlocked() && seeds > planted;
  });
}

int StrainStateQuery::MaxSeedsAvailable() {
  return Total(UnlockedStrains(), &StrainState::MaxSeedsAvailable);
}

std::string StrainStateQuery::SeedsAvailableByRarity(RarityLevels rarity) {
  // Both numbers come from this one list, so they speak of the same strains.
  const Strains strains = UnlockedStrainsByRarity(rarity);
  return std::to_string(Total(strains, &StrainState::CurrentSeedsAvailable)) + '/' +
         std::to_string(Total(strains, &StrainState::MaxSeedsAvailable));
}

int StrainStateQuery::UnplantedStrainsCount() {
  // A count of 0 is turned into true, so the strains that stand on no table remain.
  return Count(Where(UnlockedStrains(), std::not_fn(&StrainState::CurrentPlacementCount)));
}

Engine::Ptr<StrainState> StrainStateQuery::StrainAvailableToUpgrade() {
  return First(Where(WithCardsForNextLevel(Records()), &StrainState::CanAffordLevelUp));
}

Engine::Ptr<StrainState> StrainStateQuery::StrainsWithRequiredCards() {
  return First(WithCardsForNextLevel(Records()));
}

int StrainStateQuery::StrainsReadyToUpgradeByRarity(RarityLevels rarity) {
  // The cards are not tested separately here; CanAffordLevelUp alone decides.
  return Count(Where(UnlockedOfRarity(rarity), &StrainState::CanAffordLevelUp));
}

int StrainStateQuery::CountStrainsWithRequiredCards() { return Count(WithCardsForNextLevel(Records())); }

int StrainStateQuery::CountEventStrainsWithRequiredCards() {
  return Count(WithCardsForNextLevel(StrainsOf(EventQueries::CurrentLocationEventState())));
}

int StrainStateQuery::CountStrainsToRaise() {
  return CountPayable(WithCardsForNextLevel(EventQueries::CurrentKind().IsCardBased
                                                ? StrainsOf(EventQueries::CurrentLocationEventState())
                                                : Records()));
}

int StrainStateQuery::GetEligibleSeedsUpgradeCount() {
  return Count(Where(WithCardsForNextLevel(RecordsOf(LocationEligibleStrainSettings())),
                     [](const StrainState& strain) {
                       // The comparison is strict: a level that leaves the number of seeds as it
                       // is does not count.
                       return strain.SeedsAvailableAtNextLevel() > strain.CurrentSeedsAvailable();
                     }));
}

int StrainStateQuery::CountTokinsNeededToUpgradeAll() {
  if (!gameState()) return 0;
  // Costs of 500 with 120 in hand leave 380 to find; with 700 in hand the difference is negative
  // and becomes 0.
  return std::max(
      0, SafeConvert::ToInt(Sum(WithCardsForNextLevel(Records()), NextTokinCost) - gameState()->Tokins()));
}

double StrainStateQuery::GetStrainUpgradeTokenCostByRarity(RarityLevels rarity) {
  return Sum(Where(UnlockedStrainsByRarity(rarity), HasCards), NextTokinCost);
}

double StrainStateQuery::HighestStrainPPS() {
  return Highest(UnlockedStrains(), &StrainState::BaseProductionPPS);
}

double StrainStateQuery::LowestStrainPPS() {
  const Strains strains = UnlockedStrains();
  // The minimum of an empty range is undefined, so the empty list must be answered first.
  return strains.empty()
             ? 0
             : std::ranges::min(strains, {}, &StrainState::BaseProductionPPS)->BaseProductionPPS();
}

double StrainStateQuery::HighestStrainToLowestPPSRatio() {
  // The divisor is at least 1, which also covers having no strains: 60 over 0.5 gives 60, not 120.
  return HighestStrainPPS() / std::max(1.0, LowestStrainPPS());
}

double StrainStateQuery::StrainProfitPerSecondAtPlot(std::string_view strainKey, const PlotSetting& plot) {
  const auto location = Here();
  if (!location || !GameStateQuery::Instance()) return 0;
  const double production = ProductionAt(*location, plot, strainKey);
  const PlotGroupState* row = TableFormula::RowOf(*location, &plot);
  // Where concentrates do not apply, or the table has no row, the plain production is returned
  // unrounded. Concentrate income is rounded up, so 12.1 becomes 13.
  if (!row || !ConcentrateIncome::AppliesAt(*location)) return production;
  return std::ceil(ConcentrateIncome::OfStrain(*location, *row, plot.Index, strainKey, production));
}

Engine::Ptr<PlotSetting> StrainStateQuery::FirstPlotPlayerCanAfford() {
  const auto location = Here();
  // Without a spare seed a new table would stay empty, so none is offered.
  if (!location || !location->LocationSetting() || TotalSeedsAvailable() < 1) return {};
  const double cash = CashInHand();
  for (const auto& plot : location->LocationSetting()->Plots()) {
    const auto& row = GameSettingsManager::FindPlotGroupForPlot(plot->Key);
    // The row must be known to the settings and also present in the grow room. A price equal to
    // the cash is still affordable.
    if (plot->UnlockCost() > cash || !row || !location->GrowRoom->FindPlotGroup(row->PlotGroupId)) continue;
    const auto& table = location->FindPlot(plot->Index);
    // A table without a record has never been planted and counts as empty, just like one whose
    // strain key is empty.
    if (!table || table->StrainKey.empty()) return plot;
  }
  return {};
}

Engine::Ptr<PlotState> StrainStateQuery::FirstPlotPlayerCanAffordUpgrade() {
  const auto location = Here();
  if (!location) return {};
  // Only assigned tables are looked at, in their order, and the first whose next level costs no
  // more than the cash is taken.
  return FirstRecord(location->AssignedPlots(), [cash = CashInHand()](const PlotState& table) {
    return table.GetNextLevelUpgradePrice() <= cash;
  });
}

}  // namespace Tovra
