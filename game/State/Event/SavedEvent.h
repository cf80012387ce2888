/*
 * Holds one event's cards, goals, boosts, offers, currencies and counters as plain data with no
 * methods, apart from the values of the same kind that GameState lists for the whole game. The
 * flags and counters start at false and 0, so a fresh record reads as an event not yet joined.
 * Records held by Ptr may be null, even inside the maps and vectors, so test each one before using
 * it.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/PastMoment.h"
#include "game/Forward.h"

namespace Tovra {

// What is saved of the player's part in one live event.
struct SavedEvent {
  Engine::OrderedMap<std::string, int> InventoryHolder;
  bool IsInventoryCopied = false;
  // Also the id of the event's location and country.
  std::string Key;
  // 0 until the player joins.
  std::int64_t StartedTimestamp = 0;
  bool HasCollectedRewards = false;
  // FindOrCreateRecord also fills an entry that is present but null. EventStrainState inherits its
  // constructors, which leave EventId empty, so it has to be set before the card's placement count
  // can look up this event.
  Engine::OrderedMap<std::string, Engine::Ptr<EventStrainState>> EventStrains;
  Engine::OrderedMap<std::string, Engine::Ptr<ManagerState>> EventManagers;
  // FirstRecord passes over null entries here and returns the first match, so the order matters if
  // two would match.
  std::vector<Engine::Ptr<EventRewardGoalState>> RewardGoalState;
  std::vector<Engine::Ptr<ConsumableBoostState>> ActiveBoosts;
  bool ConcentrateSecondRoomTutorialSeen = false;
  bool ConcentrateFirstRoomTutorialSeen = false;
  bool HasSeenTutorial = false;
  bool HasSeenFertilizerTutorial = false;
  bool HasSeenSkillTutorial = false;
  bool HasSeenLeaderboardTutorial = false;
  bool HasSeenEventCountdownInterstitial = false;
  bool HasSeenEventStartedInterstitial = false;
  int SessionCountAtStart = 0;
  float GameTimeSpentInEvent = 0;
  int GemsSpentInEvent = 0;
  float MoneySpentInEvent = 0;
  int AdsWatchedInEvent = 0;
  std::vector<Engine::Ptr<EventOfferState>> EventOffers;
  std::string CurrentAdOffer;
  std::string PreviousAdOffer;
  int CurrentAdOfferCount = 0;
  std::string AssignedRewardTier;
  int SkillPoints = 0;
  int TotalSkillPointsSpent = 0;
  int EventTokins = 0;
  int TotalEventTokinsSpent = 0;
  Engine::OrderedMap<std::string, Engine::Ptr<SkillState>> AllSkills;
  int mFreeEventChestIndex = 0;
  int TotalFreeEventChestsCollected = 0;
  std::vector<std::string> PendingMilestoneLootTables;
  // Empty until a record is assigned, so test it before calling GetRFMString.
  Engine::Ptr<SegmentationValue> SegValue;
  int TotalTablesPurchased = 0;
  int TotalTableMilestonesPurchased = 0;
  std::vector<Engine::Ptr<DailyDealSlotState>> EventDailyDealSlots;
  Engine::Ptr<TournamentEventState> CurrentTournamentState;
  bool WasAssignedAltBalanceKeyAtStart = false;
  int EventAdsVIPSkipped = 0;
  int EventTotalCommonCardsCollected = 0;
  int EventTotalRareCardsCollected = 0;
  int EventTotalEpicCardsCollected = 0;
  int EventTotalLegendaryCardsCollected = 0;
  int EventTotalCommonManagerCardsCollected = 0;
  int EventTotalRareManagerCardsCollected = 0;
  int EventTotalEpicManagerCardsCollected = 0;
  int EventTotalLegendaryManagerCardsCollected = 0;
  int SkillPointsEarned = 0;
  int TokinsEarned = 0;
  int GearsEarned = 0;
  int mGears = 0;
  int EventTournamentViewCount = 0;
  bool HasSeenMilestonesCompletedPopup = false;
  std::vector<std::string> HUDOffers;
  std::string GameVersionWhenEventStarted;
  PastMoment mLastFreeEventCrateCollectedStamp;
  int mGearsSpent = 0;
};

}  // namespace Tovra
