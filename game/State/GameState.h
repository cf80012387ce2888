#pragma once

#include <string>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Forward.h"

namespace Tovra {

// The root of all that the game remembers of a player. What it holds stands in its parts, by topic, which are
// always there. An empty location id stands for the current location; any other empty id finds and creates
// nothing.
struct GameState : BaseNonComponent {
  GameState();
  // A copy would share its children with the original, and the clock looks into the parts of the played one.
  GameState(const GameState&) = delete;
  GameState& operator=(const GameState&) = delete;
  GameState(GameState&&) = default;

  // Fills a fresh record for a new player.
  void LoadDefaults();

  // Places.
  void SetCurrentLocationId(std::string_view locationId);
  // Moves a player who stands in a location that is no longer configured to the first one.
  const std::string& CurrentCountryId();
  // These two create their record where it is missing.
  const Engine::Ptr<CountryState>& CurrentCountryState();
  const Engine::Ptr<GrowLocationState>& CurrentLocationState();
  const Engine::Ptr<CountryState>& FindCountryState(std::string_view countryId) const;
  const Engine::Ptr<CountryState>& FindOrCreateCountryState(std::string_view countryId);
  // Here an empty id is none.
  const Engine::Ptr<GrowLocationState>& FindLocationState(std::string_view id) const;
  const Engine::Ptr<GrowLocationState>& FindOrCreateLocationState(std::string_view id);
  int GetHighestVisitedLocationId() const;
  // Of a row in the event where the player stands.
  Engine::Ptr<ConcentrateState> FindOrCreateConcentrateState(std::string_view plotGroupId);

  // Cards: at an event's location those of the event.
  Engine::Ptr<StrainState> FindStrainState(std::string_view key, std::string_view locationId = {}) const;
  Engine::Ptr<StrainState> FindOrCreateStrainState(std::string_view key, std::string_view locationId = {});
  const Engine::Ptr<StrainState>& FindNonEventStrainState(std::string_view key) const;
  const Engine::Ptr<ManagerState>& FindManagerState(std::string_view key,
                                                    std::string_view locationId = {}) const;
  const Engine::Ptr<ManagerState>& FindOrCreateManagerState(std::string_view key,
                                                            std::string_view locationId = {});
  const Engine::Ptr<ManagerState>& FindNonEventManagerState(std::string_view key) const;

  // Balances stay between 0 and the largest int. A deduction that is negative or not covered changes nothing.
  int Gems() const;
  void AddGems(int gems, bool arePaid, std::string_view source);
  // The free ones go first.
  bool DeductGems(int gems, std::string_view spentOn, std::string_view spendCategory);
  void AddGoalPoints(int points, std::string_view source);

  // A card event has tokins of its own.
  int Tokins() const { return GetTokinsAtLocation({}); }
  int GetTokinsAtLocation(std::string_view locationId) const;
  void SetTokins(int value) { SetTokinsAtLocation(value, {}); }
  void SetTokinsAtLocation(int value, std::string_view locationId);
  void AddTokins(int amount, std::string_view source) { AddTokinsAtLocation(amount, {}, source); }
  void AddTokinsAtLocation(int amount, std::string_view locationId, std::string_view source);
  bool DeductTokins(int amount, std::string_view spentOn) {
    return DeductTokinsAtLocation(amount, {}, spentOn);
  }
  bool DeductTokinsAtLocation(int amount, std::string_view locationId, std::string_view spentOn);
  int TotalTokinsSpent() const;

  // Every event has skill points of its own.
  int GetSkillPointsAtLocation(std::string_view locationId) const;
  void AddSkillPoints(int amount, std::string_view source) { AddSkillPointsAtLocation(amount, {}, source); }
  void AddSkillPointsAtLocation(int amount, std::string_view locationId, std::string_view source);
  bool DeductSkillPoints(int amount, std::string_view spentOn) {
    return DeductSkillPointsAtLocation(amount, {}, spentOn);
  }
  bool DeductSkillPointsAtLocation(int amount, std::string_view locationId, std::string_view spentOn);

  // Rewards and deals.
  bool IsMilestoneRewardGroup() const;
  Engine::Ptr<LootBoxSetting> GetPendingMilestoneDropLootBox() const;
  Engine::Ptr<LootBoxSetting> GetMilestoneDropLootBoxById(std::string_view lootTableId) const;
  // These two create the slot where it is missing. Outside an event there is no event slot.
  Engine::Ptr<DailyDealSlotState> FindDailyDealSlot(int index);
  Engine::Ptr<DailyDealSlotState> FindEventDailyDealSlot(int index);

  // These two create their record where it is missing.
  const Engine::Ptr<VIPState>& vipState();
  const Engine::Ptr<DiscordState>& discordState();

  void Fields(Engine::FieldList& f);

  // Where the player is.
  std::string CurrentLocationId;
  Engine::Ptr<SavedAccount> Account;
  Engine::Ptr<SavedBusiness> Business;
  Engine::Ptr<SavedChallenges> Challenges;
  Engine::Ptr<SavedCommerce> Commerce;
  Engine::Ptr<SavedGuidance> Guidance;
  Engine::Ptr<SavedTotals> Totals;

  // Not saved.
  bool IsNewInstall = false;
  std::string SlotProductStoreID;

 private:
  std::string_view OrCurrent(std::string_view locationId) const;
  // Null unless the location is that of a card event with a record.
  EventState* CardEventAt(std::string_view locationId) const;
};

}  // namespace Tovra
