#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/Core/AnalyticsParameters.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/Rewards/CrateSkinType.h"
#include "game/State/Event/SavedEvent.h"

namespace Tovra {

struct EventAssignedStrain;
struct EventRewardSetting;

// What the player owns and has done in one live event, apart from the main game.
struct EventState : BaseNonComponent, SavedEvent {
  using BoxEntries = std::vector<Engine::Ptr<LootBoxEntrySetting>>;

  EventState() = default;
  explicit EventState(std::string_view eventId) { Key = eventId; }

  const std::string& CountryId() const { return Key; }
  // Missing once the configuration has dropped the event, which then counts as ended.
  const Engine::Ptr<EventSetting>& eventSetting() const;
  // These two create their record where it is missing.
  Engine::Ptr<CountryState> countryState() const;
  Engine::Ptr<GrowLocationState> locationState() const;

  bool HasJoinedEvent() const { return StartedTimestamp > 0; }
  std::int64_t EndTimestamp() const;
  std::int64_t EventTimeLeftWhenJoined() const { return EndTimestamp() - StartedTimestamp; }
  std::int64_t TimeRemaining() const;
  bool HasEventEnded() const;
  bool HasUncollectedRewards() const { return HasJoinedEvent() && !HasCollectedRewards && HasEventEnded(); }
  bool IsCardEvent() const;
  bool IsTournamentEvent() const;
  int EventSessionNumber() const;
  bool HasCompletedTutorials() const;
  // Hands out the boost that the tutorial would have given.
  void SkipAllEventTutorials();

  Engine::OrderedMap<std::string, int>& Inventory() { return InventoryHolder; }
  std::int64_t LastFreeEventCrateCollectedStamp() const { return mLastFreeEventCrateCollectedStamp; }
  void SetLastFreeEventCrateCollectedStamp(std::int64_t stamp) { mLastFreeEventCrateCollectedStamp = stamp; }

  // A deduction that is negative or not covered changes nothing.
  int Gears() const { return mGears; }
  void SetGears(int gears);
  int TotalGearsSpent() const { return mGearsSpent; }
  void AddGears(int amount, std::string_view source);
  bool DeductGears(int amount, std::string_view spentOn);
  void AddSkillPoints(int amount, std::string_view source);
  bool DeductSkillPoints(int amount, std::string_view spentOn = {});
  // The main game's tokins that the event's own turn into at its end.
  int GetConvertedTokinCount() const;

  std::string EventOfferInterstitialTimerId() const { return "EV_Offer_" + Key; }
  const Engine::Ptr<EventOfferState>& FindOffer(std::string_view offerId) const;
  std::vector<std::string> PurchasedEventOffers() const;
  float AdBoostMultiplier() const;
  // Of who has not bought a stronger one.
  float UsualAdBoostMultiplier() const;
  float AdViewSkillMultiplierBoost() const;
  float ProfitBoostMultiplier() const;

  const Engine::Ptr<EventStrainState>& FindStrainState(std::string_view strainKey) const;
  const Engine::Ptr<EventStrainState>& FindOrCreateStrainState(std::string_view strainKey);
  bool HasEventStrain(std::string_view strainKey) const;
  const Engine::Ptr<ManagerState>& FindManagerState(std::string_view managerKey) const;
  const Engine::Ptr<ManagerState>& FindOrCreateManagerState(std::string_view managerKey);
  Engine::Ptr<ConcentrateState> FindOrCreateConcentrateState(std::string_view roomId) const;
  // Missing while the event holds another tournament.
  Engine::Ptr<TournamentEventState> FindOrCreateTournamentState(std::string_view tournamentId);
  // Each replaces the whole deck.
  void AssignStartingCardStrains(std::string_view eventId, RecordSpan<StrainSetting> strains);
  void AssignStrains(std::string_view eventId, RecordSpan<EventAssignedStrain> strains);
  std::vector<std::string> StrainsInDeck() const;
  // Cards that are no longer configured are left out.
  std::vector<Engine::Ptr<StrainSetting>> StrainSettingsInDeck() const;
  std::vector<Engine::Ptr<ManagerSetting>> ManagerSettingsInDeck() const;
  AnalyticsParameters GetSelectedStrainStatsDictionary() const;

  int GetPendingMilestoneDropCount() const { return static_cast<int>(PendingMilestoneLootTables.size()); }
  Engine::Ptr<LootBoxSetting> GetPendingMilestoneDropLootBox() const;
  Engine::Ptr<LootBoxSetting> GetMilestoneDropLootBoxById(std::string_view lootTableId) const;

  // A pass that the event gives to everybody is noted on reading.
  bool HasPurchasedPremiumPass();
  void SetHasPurchasedPremiumPass(bool hasPurchased);
  bool ShouldEventShowPremiumRewards() const;

  // The steps of the player's reward track.
  std::vector<Engine::Ptr<EventRewardSetting>> Rewards() const;
  const Engine::Ptr<EventRewardGoalState>& FindRewardGoalState(std::string_view rewardKey) const;
  // Missing for a reward that the event does not have.
  const Engine::Ptr<EventRewardGoalState>& FindOrCreateRewardGoalState(std::string_view rewardKey);
  std::vector<Engine::Ptr<EventRewardGoalState>> AllClearedGoals() const;
  bool HasClearedAllGoals() const { return AllClearedGoals().size() >= Rewards().size(); }
  RecordSpan<EventRewardDrop> AllEarnedLeaderboardRewards() const;
  int TotalRewardsEarned() const;
  bool HasEarnedPremiumRewards() const;
  // What the golden vault holds, and what the next goals would add to it.
  std::vector<Engine::Ptr<EventRewardDrop>> EarnedPremiumRewards() const;
  std::vector<Engine::Ptr<EventRewardDrop>> NextPremiumRewards(int count) const;
  std::string HighestTrophyEarned() const;
  Engine::Ptr<EventRewardSetting> NextCashGoalReward() const;
  double PreviousCashGoalRewardTargetValue() const;
  // Sold once, after the event. The goals stay open: what else they bring is for whoever reaches them.
  void BuyNextPremiumRewards();
  bool HasBoughtNextPremiumRewards() const;

  // Missing for a reward that no crate can hold.
  static Engine::Ptr<LootBoxEntrySetting> CreateLootBoxEntry(const EventRewardDrop& reward,
                                                             std::string_view boxId, CrateSkinType skin,
                                                             bool isLeaderboardReward);
  void AddLeaderboardRewards(BoxEntries& entries, std::string_view boxId, CrateSkinType skin) const;
  void AddConvertedTokinEntry(BoxEntries& entries, std::string_view boxId) const;
  void AddClearedFreeGoalRewards(BoxEntries& entries, std::string_view boxId, CrateSkinType skin) const;
  // Those that were bought included.
  void AddClearedPremiumGoalRewards(BoxEntries& entries, std::string_view boxId, CrateSkinType skin) const;
  // What the event pays in the end: for the place on its leaderboard, for its goals, and out of the golden
  // vault, which is empty without the pass.
  Engine::Ptr<LootBoxSetting> GetLeaderBoardLootBoxSetting() const;
  Engine::Ptr<LootBoxSetting> GetFreeVaultLootBoxSetting() const;
  Engine::Ptr<LootBoxSetting> GetPremiumVaultLootBoxSetting();
  // Those of the three that hold anything, or all in one.
  std::vector<Engine::Ptr<LootBoxSetting>> GetEarnedRewardsLootBoxes();
  Engine::Ptr<LootBoxSetting> GetEarnedRewardsLootBox();

  void Fields(Engine::FieldList& f);

 private:
  // Null without the event's setting or its balance file.
  const EventBalanceSetting* Balance() const;

  bool _hasPurchasedPremiumPass = false;
};

}  // namespace Tovra
