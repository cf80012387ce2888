/*
 * Sums up a saved game as one row of comma-separated values. FromGameState fills the snapshot from
 * the game's totals, account and commerce records and from the economy queries, and adds one
 * LocationStatsSnapshot for each town of the first country. ToDictionary flattens both into one
 * ordered set of named columns, from which CsvHeaderRow takes the names and ToCsvRow the values,
 * so a header and a row of the same snapshot line up.
 */
#include "tools/playtest/PlayerStatsSnapshot.h"

#include "game/Economy/EconomyQueries.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Economy/TimeToEarnQuery.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"

namespace Tools::Playtest {
namespace {

using namespace Tovra;

constexpr std::string_view FirstCountry = "1";

// Takes a plain function pointer, which a lambda without captures converts to. The texts are
// joined as they are, without quotes, so names and values have to be free of commas and line
// breaks.
std::string Joined(const Columns& columns, std::string (*take)(const Columns::Entry&)) {
  std::string row;
  for (const auto& column : columns) {
    // The first entry is known by its address. With no columns the loop does not run, and
    // EntryAt(0) is not asked for.
    if (&column != &columns.EntryAt(0)) row += ',';
    row += take(column);
  }
  return row;
}

}  // namespace

PlayerStatsSnapshot PlayerStatsSnapshot::FromGameState(GameState& game, std::string reason,
                                                       std::string reason2) {
  using enum RarityLevels;
  using Strains = StrainStateQuery;
  const SavedTotals& totals = *game.Totals;
  // A country that has no state yet gets one here, so taking a snapshot can add to the game.
  const auto country = game.FindOrCreateCountryState(FirstCountry);

  PlayerStatsSnapshot snapshot;
  snapshot.Reason = std::move(reason);
  snapshot.Reason2 = std::move(reason2);
  snapshot.SessionNumber = game.Account->SessionCount;
  snapshot.GameplayTime = totals.TimeSpentInGame;
  snapshot.TimeSinceInstall = TimeManager::Time() - game.Account->InstallTimestamp;
  snapshot.USAProfitPerSecond = country->ProfitPerSecond();
  snapshot.HighestLocationUnlocked = EconomyQueries::HighestUnlockedLocation();
  snapshot.TimeUntilNextLocation = TimeToEarnQuery::TimeToNextLocationUnlock();
  snapshot.GlobalRowsPlanted = EconomyQueries::AssignedPlotsNonEventLocationCount();
  snapshot.SeedsAvailable = Strains::TotalSeedsAvailable();
  snapshot.UnlockedStrainsWithSeeds = static_cast<int>(Strains::UnlockedStrainsWithSeeds().size());
  snapshot.UnplantedStrainCount = Strains::UnplantedStrainsCount();
  snapshot.USAUnboostedProfitPerSecond = country->BaseProfitPerSecond();
  snapshot.GemsSpent = totals.TotalGemsSpent;
  snapshot.GemsPurchased = totals.TotalGemsPurchased;
  snapshot.TokinsSpent = game.TotalTokinsSpent();
  snapshot.CratesOpened = totals.TotalCratesOpened;
  snapshot.TotalFreeCratesOpened = totals.TotalFreeChestsCollected;
  snapshot.TotalUnlockedStrains = Strains::TotalStrainsUnlocked();
  snapshot.UnlockedCommonStrains = Strains::StrainsUnlockedByRarity(Common);
  snapshot.UnlockedRareStrains = Strains::StrainsUnlockedByRarity(Rare);
  snapshot.UnlockedEpicStrains = Strains::StrainsUnlockedByRarity(Epic);
  snapshot.UnlockedLegendaryStrains = Strains::StrainsUnlockedByRarity(Legendary);
  snapshot.HighestLevelCommon = Strains::GetHighestLevelByRarity(Common);
  snapshot.HighestLevelRare = Strains::GetHighestLevelByRarity(Rare);
  snapshot.HighestLevelEpic = Strains::GetHighestLevelByRarity(Epic);
  snapshot.HighestLevelLegendary = Strains::GetHighestLevelByRarity(Legendary);
  snapshot.TotalCommonCardsCollected = totals.TotalCommonCardsCollected;
  snapshot.TotalRareCardsCollected = totals.TotalRareCardsCollected;
  snapshot.TotalEpicCardsCollected = totals.TotalEpicCardsCollected;
  snapshot.TotalGoalPointsCollected = totals.TotalGoalPointsCollected;
  snapshot.TotalGoalRewardsCollected = totals.TotalGoalRewardsClaimed;
  snapshot.TotalGoalsCollected = totals.TotalGoalsFinished;
  snapshot.TotalDeliveriesCollected = totals.TotalDeliveriesClaimed;
  snapshot.TotalAdsWatched = game.Commerce->TotalAdsViewed;
  snapshot.CurrentLocation = game.CurrentLocationId;
  // Without a setting for the country Locations stays empty, and the row ends after the player's
  // own columns.
  if (const auto& setting = GameSettingsManager::FindCountry(FirstCountry)) {
    // Locked towns are taken too, with a state created where there is none, so the set of columns
    // depends on the setting and not on how far the player has come.
    for (const std::string& id : setting->Locations)
      snapshot.Locations.push_back(
          LocationStatsSnapshot::FromLocationState(*game.FindOrCreateLocationState(id)));
  }
  return snapshot;
}

Columns PlayerStatsSnapshot::ToDictionary() const {
  Columns columns;
  AddFields(columns, *this);
  // The player's 37 fields come first, then 15 for each town, so two towns give 67 columns. The id
  // in front keeps the towns apart, as in "2_GrowRooms"; without it each town would replace the
  // values of the one before.
  for (const LocationStatsSnapshot& location : Locations)
    AddFields(columns, location, location.LocationId + '_');
  return columns;
}

// A header fits the rows of another snapshot only when both hold the same towns in the same order,
// since the towns' columns are built from Locations.
std::string PlayerStatsSnapshot::CsvHeaderRow() const {
  return Joined(ToDictionary(), [](const Columns::Entry& column) { return column.first; });
}

std::string PlayerStatsSnapshot::ToCsvRow() const {
  return Joined(ToDictionary(), [](const Columns::Entry& column) { return column.second; });
}

// Locations is left out, as ToDictionary adds the towns itself under their prefixes. A member that
// is not listed here is missing from the header and the row alike, and the order of the calls is
// that of the columns.
void PlayerStatsSnapshot::Fields(Engine::FieldList& f) {
  f("RowId", RowId);
  f("Reason", Reason);
  f("Reason2", Reason2);
  f("SessionNumber", SessionNumber);
  f("GameplayTime", GameplayTime);
  f("TimeSinceInstall", TimeSinceInstall);
  f("USAProfitPerSecond", USAProfitPerSecond);
  f("HighestLocationUnlocked", HighestLocationUnlocked);
  f("TimeUntilNextLocation", TimeUntilNextLocation);
  f("GlobalRowsPlanted", GlobalRowsPlanted);
  f("SeedsAvailable", SeedsAvailable);
  f("UnlockedStrainsWithSeeds", UnlockedStrainsWithSeeds);
  f("UnplantedStrainCount", UnplantedStrainCount);
  f("USAUnboostedProfitPerSecond", USAUnboostedProfitPerSecond);
  f("GemsSpent", GemsSpent);
  f("GemsPurchased", GemsPurchased);
  f("TokinsSpent", TokinsSpent);
  f("CratesOpened", CratesOpened);
  f("TotalFreeCratesOpened", TotalFreeCratesOpened);
  f("TotalUnlockedStrains", TotalUnlockedStrains);
  f("UnlockedCommonStrains", UnlockedCommonStrains);
  f("UnlockedRareStrains", UnlockedRareStrains);
  f("UnlockedEpicStrains", UnlockedEpicStrains);
  f("UnlockedLegendaryStrains", UnlockedLegendaryStrains);
  f("HighestLevelCommon", HighestLevelCommon);
  f("HighestLevelRare", HighestLevelRare);
  f("HighestLevelEpic", HighestLevelEpic);
  f("HighestLevelLegendary", HighestLevelLegendary);
  f("TotalCommonCardsCollected", TotalCommonCardsCollected);
  f("TotalRareCardsCollected", TotalRareCardsCollected);
  f("TotalEpicCardsCollected", TotalEpicCardsCollected);
  f("TotalGoalPointsCollected", TotalGoalPointsCollected);
  f("TotalGoalRewardsCollected", TotalGoalRewardsCollected);
  f("TotalGoalsCollected", TotalGoalsCollected);
  f("TotalDeliveriesCollected", TotalDeliveriesCollected);
  f("TotalAdsWatched", TotalAdsWatched);
  f("CurrentLocation", CurrentLocation);
}

}  // namespace Tools::Playtest
