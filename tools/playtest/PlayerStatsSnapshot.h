/*
 * Holds one reading of a player's progress as plain values, with the means to write it as a line
 * of a spreadsheet. FromGameState makes it, ToDictionary names its columns, and the two CSV calls
 * give the names and the values as text. Nothing in it points back to the game, so it can be kept
 * while play goes on.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "tools/playtest/Columns.h"
#include "tools/playtest/LocationStatsSnapshot.h"

namespace Tools::Playtest {

// How far a player has come: a row of comma-separated values, with the towns of the first country behind the
// player's own columns.
struct PlayerStatsSnapshot {
  static PlayerStatsSnapshot FromGameState(Tovra::GameState& game, std::string reason, std::string reason2);

  Columns ToDictionary() const;
  std::string CsvHeaderRow() const;
  std::string ToCsvRow() const;

  void Fields(Engine::FieldList& f);

  // FromGameState does not set this, so a fresh snapshot has row 0.
  int RowId = 0;
  std::string Reason;
  std::string Reason2;
  int SessionNumber = 0;
  // Seconds.
  double GameplayTime = 0;
  // Counted from the install to the moment of the snapshot, by TimeManager's clock.
  std::int64_t TimeSinceInstall = 0;
  double USAProfitPerSecond = 0;
  std::string HighestLocationUnlocked;
  double TimeUntilNextLocation = 0;
  int GlobalRowsPlanted = 0;
  int SeedsAvailable = 0;
  int UnlockedStrainsWithSeeds = 0;
  int UnplantedStrainCount = 0;
  double USAUnboostedProfitPerSecond = 0;
  int GemsSpent = 0;
  int GemsPurchased = 0;
  int TokinsSpent = 0;
  int CratesOpened = 0;
  int TotalFreeCratesOpened = 0;
  int TotalUnlockedStrains = 0;
  int UnlockedCommonStrains = 0;
  int UnlockedRareStrains = 0;
  int UnlockedEpicStrains = 0;
  int UnlockedLegendaryStrains = 0;
  int HighestLevelCommon = 0;
  int HighestLevelRare = 0;
  int HighestLevelEpic = 0;
  int HighestLevelLegendary = 0;
  int TotalCommonCardsCollected = 0;
  int TotalRareCardsCollected = 0;
  int TotalEpicCardsCollected = 0;
  int TotalGoalPointsCollected = 0;
  int TotalGoalRewardsCollected = 0;
  int TotalGoalsCollected = 0;
  int TotalDeliveriesCollected = 0;
  int TotalAdsWatched = 0;
  std::string CurrentLocation;
  // In the order of the country's setting, which is also the order of their columns.
  std::vector<LocationStatsSnapshot> Locations;
};

}  // namespace Tools::Playtest
