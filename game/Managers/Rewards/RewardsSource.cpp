/*
 * Gathers what one occasion hands out and rolls its crates. Rewards holds the whole list, while
 * ExtraRewards and the crates' lists point to the same models, so membership in them tells where a
 * reward came from. The adding methods first let ExchangeSpareResearch turn unneeded research into
 * tokins, so later joining and sorting see the final type.
 */
#include "game/Managers/Rewards/RewardsSource.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/State/FindRecord.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Rewards/SpareResearch.h"

namespace Tovra {
namespace {

bool Holds(const RewardModels& rewards, const Engine::Ptr<RewardModel>& reward) {
  // Compares pointers, not contents: two equal rewards that were made separately remain two.
  return std::ranges::find(rewards, reward) != rewards.end();
}

// A crate's tokins are one card, whether it held tokins or research points that nobody needs.
bool JoinTokins(const RewardModels& rewards, const RewardModel& more) {
  if (more.RewardType != ERewardType::Tokins) return false;
  // Looks through one crate's list, so the tokins of two crates stay two cards.
  const auto& known = FirstRecord(rewards, [&](const RewardModel& other) {
    return other.RewardType == more.RewardType && other.IsFromLeaderboard == more.IsFromLeaderboard &&
           other.IsConverted == more.IsConverted;
  });
  // The model is shared with RewardsSource::Rewards, so the booked amount grows along with the
  // card's.
  if (known) known->Amount += more.Amount;
  return known != nullptr;
}

}  // namespace

RewardsSource& RewardsSource::Add(RewardModel reward) {
  return Add(RewardModels{Engine::MakePtr<RewardModel>(std::move(reward))});
}

RewardsSource& RewardsSource::Add(ERewardType currency, double amount) {
  return amount > 0 ? Add({std::string(Engine::EnumName(currency)), currency, amount}) : *this;
}

RewardsSource& RewardsSource::Add(const RewardModels& rewards) {
  // The models are shared, so an exchange also shows in the caller's list.
  for (const auto& reward : rewards) ExchangeSpareResearch(*reward);
  Rewards.insert(Rewards.end(), rewards.begin(), rewards.end());
  return *this;
}

RewardsSource& RewardsSource::AddExtra(const RewardModels& rewards) {
  for (const auto& reward : rewards) ExchangeSpareResearch(*reward);
  // Extra rewards fill the front of Rewards in the order they were added: with two there already,
  // the next goes in at index 2. This must run before ExtraRewards grows, or the position would be
  // wrong.
  Rewards.insert(Rewards.begin() + std::ssize(ExtraRewards), rewards.begin(), rewards.end());
  ExtraRewards.insert(ExtraRewards.end(), rewards.begin(), rewards.end());
  return *this;
}

// Takes the reward out of each list that may share it, which keeps the count of ExtraRewards in
// step with the front of Rewards. A crate's Roll keeps its drop.
void RewardsSource::Remove(const Engine::Ptr<RewardModel>& reward) {
  std::erase(Rewards, reward);
  std::erase(ExtraRewards, reward);
  for (Crate& crate : Crates) std::erase(crate.Rewards, reward);
}

RewardsSource& RewardsSource::OpenCrate(CrateSkinType type) {
  return OpenLootBox(CrateSettingsQuery::LootBoxIdByType(type, Location()));
}

RewardsSource& RewardsSource::OpenLootBox(std::string_view lootBoxId) {
  return OpenLootBox(GameSettingsManager::FindLootBoxAtLocation(lootBoxId, Location()), true);
}

RewardsSource& RewardsSource::OpenLootBox(const Engine::Ptr<LootBoxSetting>& box, bool isCounted) {
  if (!box || box->BoxEntries.empty()) return *this;
  const auto roll =
      Engine::MakePtr<LootDropController>(LootDropController::ForLootBox(box, Location(), isCounted));
  // The crate is kept even if no drop becomes a reward, since HoldsNothing looks at the roll.
  Crate& crate = Crates.emplace_back(roll);
  for (const auto& drop : roll->DropsAvailable) {
    const auto reward = RewardUtils::CreateRewardModelFromLootboxDrop(*drop, Location());
    if (!reward) continue;
    // Comes before JoinTokins, so that research turned into tokins joins too: 50 tokins and
    // research worth 20 become one card of 70.
    ExchangeSpareResearch(*reward);
    if (JoinTokins(crate.Rewards, *reward)) continue;
    Rewards.push_back(reward);
    // A drop with a PackageLocation is booked but not listed in the crate, so OrderRewardsForUI
    // puts it among the loose ones.
    if (drop->PackageLocation.empty()) crate.Rewards.push_back(reward);
  }
  return *this;
}

void RewardsSource::ExchangeSpareResearch(RewardModel& reward) const {
  // Settled before the exchange, because the keeper depends on the type and id that the exchange
  // replaces.
  const std::string place = KeeperOf(reward).LocationId();
  if (!SpareResearch::Exchange(reward.RewardType, reward.Amount, place)) return;
  reward.Id = Engine::EnumName(reward.RewardType);
  reward.LocationId = place;
}

bool RewardsSource::HoldsNothing() const {
  // What a crate unlocks by being opened is no reward.
  const auto isEmpty = [](const Crate& crate) { return crate.Roll->DropsAvailable.empty(); };
  return Rewards.empty() && std::ranges::all_of(Crates, isEmpty);
}

bool RewardsSource::IsExtraReward(const Engine::Ptr<RewardModel>& reward) const {
  return Holds(ExtraRewards, reward);
}

bool RewardsSource::IsCrateReward(const Engine::Ptr<RewardModel>& reward) const {
  return std::ranges::any_of(Crates, [&](const Crate& crate) { return Holds(crate.Rewards, reward); });
}

RewardModels RewardsSource::OrderRewardsForUI() const {
  // Sorts a copy, since the order of Rewards is the order of booking and AddExtra counts on it.
  RewardModels ordered = Rewards;
  std::ranges::stable_sort(ordered, {}, [this](const Engine::Ptr<RewardModel>& reward) {
    // Extra is asked first and wins over crate. The stable sort keeps the booking order within one
    // group and type.
    const int group = IsExtraReward(reward) ? 0 : IsCrateReward(reward) ? 2 : 1;
    return std::pair(group, reward->RewardType);
  });
  return ordered;
}

std::string_view RewardsSource::Location() const { return Sources::OrCurrentLocation(TargetLocationId); }

Keeper RewardsSource::KeeperOf(const RewardModel& reward) const {
  return Keeper::Of(reward.RewardType, reward.Id,
                    reward.LocationId.empty() ? Location() : std::string_view(reward.LocationId));
}

}  // namespace Tovra
