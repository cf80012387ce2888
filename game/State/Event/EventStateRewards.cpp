/*
 * Works out what an event's goals and leaderboard bring the player and packs it into loot boxes.
 * Goals are filtered by whether they are cleared or bought, DropOf picks the free or premium drop
 * of each, and CreateLootBoxEntry turns a drop into a line of a box. The boxes are built anew on
 * each call and nothing here marks them as collected, so asking twice gives the same rewards
 * twice. The pass is checked where a box is put together, not where its lines are added.
 */
#include <algorithm>
#include <iterator>

#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Version.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventTrophyType.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/Locations/CountryState.h"

namespace Tovra {
namespace {

using Goals = std::vector<Engine::Ptr<EventRewardGoalState>>;

constexpr Version FirstVersionWithPremiumPass{3, 56, 1};
// The places of a reward's drops.
constexpr std::size_t Free = 0;
constexpr std::size_t Premium = 1;

// Empty when the reward is no longer configured or has no drop at that place: a reward with a
// single drop has a free one and no premium one.
Engine::Ptr<EventRewardDrop> DropOf(const EventRewardGoalState& goal, std::size_t place) {
  const auto reward = goal.RewardSetting();
  if (!reward) return {};
  const auto drops = reward->Rewards();
  return place < drops.size() ? drops[place] : nullptr;
}

// Takes goals in the order of RewardGoalState, not by target, and passes over those without a
// premium drop. A goal whose premium reward was bought still counts as uncleared.
Goals NextUnclearedPremiumGoals(const EventState& event, int count) {
  Goals next;
  for (const auto& goal : event.RewardGoalState) {
    // The signed size keeps a negative count negative in the comparison, so it yields no goals.
    if (std::ssize(next) < count && goal && !goal->HasHitTargetValue && DropOf(*goal, Premium))
      next.push_back(goal);
  }
  return next;
}

// Can return fewer drops than there are goals, so the two lists must not be matched by index.
std::vector<Engine::Ptr<EventRewardDrop>> DropsOf(const Goals& goals, std::size_t place) {
  std::vector<Engine::Ptr<EventRewardDrop>> drops;
  for (const auto& goal : goals) {
    if (auto drop = DropOf(*goal, place)) drops.push_back(std::move(drop));
  }
  return drops;
}

void AddDrops(EventState::BoxEntries& entries, const Goals& goals, std::size_t place, std::string_view boxId,
              CrateSkinType skin) {
  for (const auto& drop : DropsOf(goals, place)) {
    if (auto line = EventState::CreateLootBoxEntry(*drop, boxId, skin, false))
      entries.push_back(std::move(line));
  }
}

// An avatar gets a loot table of its own with one entry of quantity 1, so opening the crate can
// only give this avatar.
Engine::Ptr<LootBoxEntrySetting> CreateAvatarLine(std::string_view avatarKey, std::string_view boxId,
                                                  CrateSkinType skin) {
  const auto entry = Engine::MakePtr<LootTableEntrySetting>();
  entry->TableId = LootTableIds::Avatar;
  entry->Title = "Avatar";
  entry->EntryId = entry->ItemValue = avatarKey;
  entry->DropType = LootDropTypes::Avatar;
  entry->QuantityMin = entry->QuantityMax = 1;
  const auto line = LootBoxEntrySetting::Create(boxId, LootTableIds::Avatar, 1, skin);
  line->SetLootTable({entry});
  return line;
}

Engine::Ptr<LootBoxSetting> EmptyBox(const EventState& event) {
  auto box = Engine::MakePtr<LootBoxSetting>();
  // The same id for each of the event's boxes, so the id does not tell them apart.
  box->Id = event.Key + "_rewards";
  return box;
}

// A new balance file does not move a goal that the player is after.
double TargetOf(const EventRewardSetting& reward, const EventState& event) {
  // If the goal was made with a target of 1000 and the balance file now says 1500, it stays 1000.
  // Before there is a goal, the file's number counts.
  const auto& goal = event.FindRewardGoalState(reward.Key);
  return goal ? goal->TargetValue : reward.GoalTarget;
}

// A target equal to the earnings counts as reached. The iterator points into the given list, so
// the caller has to keep that list in a variable while using it.
EventRewardSettings::const_iterator FirstNotEarned(const EventRewardSettings& rewards,
                                                   const EventState& event) {
  const double earned = event.countryState()->LifeTimeEarning;
  return std::ranges::find_if(rewards, [&](const auto& reward) { return TargetOf(*reward, event) > earned; });
}

}  // namespace

Engine::Ptr<LootBoxSetting> EventState::GetPendingMilestoneDropLootBox() const {
  return LootBoxSetting::ForMilestoneDrops(Key, PendingMilestoneLootTables);
}

Engine::Ptr<LootBoxSetting> EventState::GetMilestoneDropLootBoxById(std::string_view lootTableId) const {
  // Builds the same kind of box as for the pending drops, from a list of just this one table.
  return LootBoxSetting::ForMilestoneDrops(Key, {std::string(lootTableId)});
}

bool EventState::HasPurchasedPremiumPass() {
  // Once noted, the pass stays owned even if the balance file later stops giving it.
  if (const EventBalanceSetting* balance = Balance(); balance && balance->PremiumPassOwnedAtStart)
    _hasPurchasedPremiumPass = true;
  return _hasPurchasedPremiumPass;
}

void EventState::SetHasPurchasedPremiumPass(bool hasPurchased) {
  // Stored before the event is raised, so whoever reacts to it already finds the pass owned.
  _hasPurchasedPremiumPass = hasPurchased;
  const Engine::Ptr<EventState> live = EventQueries::FindEventState(Key);
  // Only the state that the game holds for this key announces the purchase; a separate copy
  // changes silently, and so does taking the pass away.
  if (hasPurchased && live.Get() == this) GameEvents::TriggerEventPremiumBassBought(live);
}

bool EventState::ShouldEventShowPremiumRewards() const {
  // Decided by the version in which the event was begun, not the running one: an event begun in
  // 3.56.0 shows none, one begun in 3.56.1 does.
  return Version::Parse(GameVersionWhenEventStarted) >= FirstVersionWithPremiumPass;
}

EventRewardSettings EventState::Rewards() const {
  // Having a balance implies having the event's setting, so it can be used here without a check.
  return Balance() ? eventSetting()->Rewards() : EventRewardSettings();
}

const Engine::Ptr<EventRewardGoalState>& EventState::FindRewardGoalState(std::string_view rewardKey) const {
  return FirstRecord(RewardGoalState,
                     [rewardKey](const EventRewardGoalState& goal) { return goal.RewardKey == rewardKey; });
}

const Engine::Ptr<EventRewardGoalState>& EventState::FindOrCreateRewardGoalState(std::string_view rewardKey) {
  if (const auto& goal = FindRewardGoalState(rewardKey)) return goal;
  const auto reward = Balance() ? Balance()->FindEventReward(rewardKey) : nullptr;
  // The goal starts from the earnings of this moment, so the time of the first call shapes its
  // progress. The result refers to a slot in the list, and adding another goal may move it; copy
  // the pointer to keep it.
  if (reward) return RewardGoalState.emplace_back(EventRewardGoalState::CreateForSetting(*this, *reward));
  Quelmar::Dev::LogError("Failed to create goal processor for " + std::string(rewardKey));
  return NoRecord<EventRewardGoalState>;
}

Goals EventState::AllClearedGoals() const {
  Goals cleared;
  std::ranges::copy_if(RewardGoalState, std::back_inserter(cleared),
                       [](const auto& goal) { return goal && goal->HasHitTargetValue; });
  return cleared;
}

RecordSpan<EventRewardDrop> EventState::AllEarnedLeaderboardRewards() const {
  return GameSettingsManager::GetLeaderboardEarnedRewards();
}

int EventState::TotalRewardsEarned() const {
  // A cleared goal counts once, however many drops it has: 2 leaderboard rewards and 3 cleared
  // goals make 5.
  return static_cast<int>(AllEarnedLeaderboardRewards().size() + AllClearedGoals().size());
}

bool EventState::HasEarnedPremiumRewards() const { return !EarnedPremiumRewards().empty(); }

std::vector<Engine::Ptr<EventRewardDrop>> EventState::EarnedPremiumRewards() const {
  // Does not ask for the pass, so it also tells a player without one what has been earned. Goals
  // that were only bought are left out.
  return DropsOf(AllClearedGoals(), Premium);
}

std::vector<Engine::Ptr<EventRewardDrop>> EventState::NextPremiumRewards(int count) const {
  return DropsOf(NextUnclearedPremiumGoals(*this, count), Premium);
}

std::string EventState::HighestTrophyEarned() const {
  std::string highest(EventTrophyType::None);
  for (const auto& goal : RewardGoalState) {
    if (!goal || !goal->HasEarnedTrophy()) continue;
    // HasEarnedTrophy has just found the reward, so it is there to read.
    const std::string trophy = goal->RewardSetting()->TrophyName;
    // Ranks by the order of the trophy types, and on a tie the earlier one stays.
    if (EventTrophyType::GetOrder(trophy) > EventTrophyType::GetOrder(highest)) highest = trophy;
  }
  return highest;
}

// Goes by earnings against targets and not by HasHitTargetValue. Null when each target is reached
// or the event has no rewards.
Engine::Ptr<EventRewardSetting> EventState::NextCashGoalReward() const {
  const EventRewardSettings rewards = Rewards();
  const auto next = FirstNotEarned(rewards, *this);
  return next == rewards.end() ? nullptr : *next;
}

double EventState::PreviousCashGoalRewardTargetValue() const {
  const EventRewardSettings rewards = Rewards();
  if (rewards.empty()) return 0;
  const auto next = FirstNotEarned(rewards, *this);
  // With targets of 100, 500 and 2000 and 700 earned, the next is 2000 and the result is 500. With
  // 50 earned nothing comes before the first target, and the check keeps next[-1] inside the list.
  return next == rewards.begin() || next == rewards.end() ? 1 : TargetOf(*next[-1], *this);
}

void EventState::BuyNextPremiumRewards() {
  const EventBalanceSetting* balance = Balance();
  if (!balance) return;
  // Calling this again marks the same goals, unless some were cleared in between and later ones
  // move up. Only the flag changes; AddClearedPremiumGoalRewards is what pays out for it.
  for (const auto& goal : NextUnclearedPremiumGoals(*this, balance->FinalOfferExtraLevels))
    goal->HasBoughtPremiumReward = true;
}

bool EventState::HasBoughtNextPremiumRewards() const {
  return std::ranges::any_of(RewardGoalState,
                             [](const auto& goal) { return goal && goal->HasBoughtPremiumReward; });
}

Engine::Ptr<LootBoxEntrySetting> EventState::CreateLootBoxEntry(const EventRewardDrop& reward,
                                                                std::string_view boxId, CrateSkinType skin,
                                                                bool isLeaderboardReward) {
  // Avatars are packed here, and other drops by LootBoxEntrySetting, which may have no line for
  // them.
  const auto line = reward.RewardType() == RewardDropTypes::Avatar
                        ? CreateAvatarLine(reward.RewardValue(), boxId, skin)
                        : LootBoxEntrySetting::CreateFromEventReward(reward, boxId, skin);
  if (!line) return {};
  // An event's own rewards name the table of gears in the singular, and are for wherever they are opened.
  if (reward.RewardType() == RewardDropTypes::Gear) line->TableId = "gear";
  line->TargetLocationId.clear();
  line->IsLeaderboardReward = isLeaderboardReward;
  return line;
}

void EventState::AddLeaderboardRewards(BoxEntries& entries, std::string_view boxId,
                                       CrateSkinType skin) const {
  for (const auto& reward : AllEarnedLeaderboardRewards()) {
    if (auto line = CreateLootBoxEntry(*reward, boxId, skin, true)) entries.push_back(std::move(line));
  }
}

void EventState::AddConvertedTokinEntry(BoxEntries& entries, std::string_view boxId) const {
  // Only card events convert their tokins, and a result of 0 adds no line.
  const int tokins = IsCardEvent() ? GetConvertedTokinCount() : 0;
  if (tokins > 0)
    entries.push_back(
        LootBoxEntrySetting::Create(boxId, "event_to_main_tokins", tokins, CrateSkinType::Crate1));
}

void EventState::AddClearedFreeGoalRewards(BoxEntries& entries, std::string_view boxId,
                                           CrateSkinType skin) const {
  AddDrops(entries, AllClearedGoals(), Free, boxId, skin);
}

void EventState::AddClearedPremiumGoalRewards(BoxEntries& entries, std::string_view boxId,
                                              CrateSkinType skin) const {
  Goals owned;
  std::ranges::copy_if(RewardGoalState, std::back_inserter(owned), [](const auto& goal) {
    // One test for both flags, so a goal that was bought and then reached after all pays its
    // premium drop once.
    return goal && (goal->HasHitTargetValue || goal->HasBoughtPremiumReward);
  });
  AddDrops(entries, owned, Premium, boxId, skin);
}

// Converted tokins go in here as well, so this box can hold something even without a place on the
// leaderboard.
Engine::Ptr<LootBoxSetting> EventState::GetLeaderBoardLootBoxSetting() const {
  auto box = EmptyBox(*this);
  AddLeaderboardRewards(box->BoxEntries, box->Id, CrateSkinType::Crate1);
  AddConvertedTokinEntry(box->BoxEntries, box->Id);
  return box;
}

Engine::Ptr<LootBoxSetting> EventState::GetFreeVaultLootBoxSetting() const {
  auto box = EmptyBox(*this);
  AddClearedFreeGoalRewards(box->BoxEntries, box->Id, CrateSkinType::FreeVaultCrate);
  return box;
}

Engine::Ptr<LootBoxSetting> EventState::GetPremiumVaultLootBoxSetting() {
  auto box = EmptyBox(*this);
  // Without the pass the box is returned empty, not null. The question may set the pass flag,
  // which is why this method is not const.
  if (HasPurchasedPremiumPass())
    AddClearedPremiumGoalRewards(box->BoxEntries, box->Id, CrateSkinType::PremiumVaultCrate);
  return box;
}

std::vector<Engine::Ptr<LootBoxSetting>> EventState::GetEarnedRewardsLootBoxes() {
  std::vector boxes{GetLeaderBoardLootBoxSetting(), GetFreeVaultLootBoxSetting(),
                    GetPremiumVaultLootBoxSetting()};
  // Between none and three boxes remain, in the order leaderboard, free vault, premium vault.
  std::erase_if(boxes, [](const auto& box) { return box->BoxEntries.empty(); });
  return boxes;
}

Engine::Ptr<LootBoxSetting> EventState::GetEarnedRewardsLootBox() {
  // Starts from the leaderboard box and adds the goals' rewards to it, all in the same crate skin.
  // The result may have no entries but is never null.
  auto all = GetLeaderBoardLootBoxSetting();
  AddClearedFreeGoalRewards(all->BoxEntries, all->Id, CrateSkinType::Crate1);
  if (HasPurchasedPremiumPass())
    AddClearedPremiumGoalRewards(all->BoxEntries, all->Id, CrateSkinType::Crate1);
  return all;
}

}  // namespace Tovra
