/*
 * Plain running counts and times that start at zero and that other code raises as the player acts.
 * Nothing here checks them, limits them or derives one from another, so whoever changes one must
 * also update those that belong with it.
 */
#pragma once

#include <cstdint>
#include <string>

#include "game/Core/PastMoment.h"

namespace Tovra {

// Of the saved game: the counts of all that the player has done.
struct SavedTotals {
  // Seconds.
  double TimeSpentInGame = 0;
  double DayOneMinutes = 0;
  int TotalGemsSpent = 0;
  int TotalGemsPurchased = 0;
  int TotalTokinsEarned = 0;
  double TotalGroomRoomExpandTimeSkipped = 0;
  int mTotalTokinsSpent = 0;
  int TotalSkillPointsSpent = 0;
  int TotalCratesOpened = 0;
  int TotalStrainCratesOpened = 0;
  int TotalManagerCratesOpened = 0;
  int TotalGoalsFinished = 0;
  int TotalDeliveriesClaimed = 0;
  int TotalDailyDealsClaimed = 0;
  int TotalGoalRewardsClaimed = 0;
  int TotalGoalPointsCollected = 0;
  int TotalFreeChestsCollected = 0;
  int TotalDailyLoginRewardsClaimed = 0;
  int TotalTournamentPointsEarned = 0;
  int TotalAdOffersClaimed = 0;
  // No field holds the sum over the four rarities, so whoever needs it has to add them up. Manager
  // cards have four counts of their own.
  int TotalCommonCardsCollected = 0;
  int TotalRareCardsCollected = 0;
  int TotalEpicCardsCollected = 0;
  int TotalLegendaryCardsCollected = 0;
  int TotalCommonManagerCardsCollected = 0;
  int TotalRareManagerCardsCollected = 0;
  int TotalEpicManagerCardsCollected = 0;
  int TotalLegendaryManagerCardsCollected = 0;
  double CheatTimeSkipped = 0;
  int RoomExpansionCount = 0;
  int TotalReplantCount = 0;
  int TotalBoostsStarted = 0;
  int TotalTablesUpgraded = 0;
  int TotalTableMilestonesPurchased = 0;
  int GlobalTableMilestonesPurchased = 0;
  int TotalTablesPurchased = 0;
  int GlobalTablesPurchased = 0;
  int TotalRenovationCount = 0;
  PastMoment LastRenovationTime;
  // A float, where the total is a double. Near 86400, the seconds of a day, neighbouring floats
  // are 1/128 apart, which grows coarser as a number rises.
  float TimeSpentInGameToday = 0;
  // Empty until a date is first written, so it matches no real date before that.
  std::string TodayDate;
};

}  // namespace Tovra
