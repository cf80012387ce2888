/*
 * Works out which gift of the daily calendar is due, and hands it out. A day is next, claimed or
 * still to come by comparing its number with the index in the saved challenges, and EconomyQueries
 * decides whether the wait is over. ClaimDailyReward checks both, builds the gift, moves the
 * calendar on, gives the gift and saves, in that order.
 */
#include "game/Managers/Goals/DailyRewardManager.h"

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DailyRewardManager> RegisteredDailyRewardManager;

RewardsSource GiftOf(const DailyRewardSetting& day) {
  // A crate takes precedence: the day's RewardType and Quantity are not looked at then.
  if (const auto crate = day.Crate()) {
    RewardsSource gift(ERewardSourceType::DAILY_REWARD, "DailyReward", ERewardDisplayType::POPUP,
                       FirstLocationId);
    return gift.OpenCrate(*crate);
  }
  RewardsSource gift(ERewardSourceType::DAILY_REWARD, "Daily Reward", ERewardDisplayType::DOOBER,
                     FirstLocationId);
  const RewardKind* kind = RewardKind::Find(day.RewardType);
  if (kind && kind->IsCurrency()) return gift.Add(kind->Type, day.Quantity);
  // The boost must exist in the configuration. If not, the day falls through to the error below
  // and an empty gift.
  if (kind && kind->Type == ERewardType::Boost && GameSettingsManager::FindConsumableBoost(day.RewardValue))
    return gift.Add({day.RewardValue, ERewardType::Boost, static_cast<double>(day.Quantity)});
  // The calendar moves on all the same, or it would end here for good.
  Quelmar::Dev::LogError("Daily reward " + day.Key + " holds nothing that exists");
  return gift;
}

}  // namespace

RecordSpan<DailyRewardSetting> DailyRewardManager::GetAllDailyRewards() {
  return GameSettingsManager::Settings().DailyRewards;
}

bool DailyRewardManager::IsNextDailyReward(const DailyRewardSetting& day) {
  // False while no game is loaded, which also covers the callers that build on it.
  return gameState() && day.Day == gameState()->Challenges->GetDailyRewardIndex();
}

bool DailyRewardManager::HasClaimedDailyReward(const DailyRewardSetting& day) {
  return gameState() && day.Day < gameState()->Challenges->GetDailyRewardIndex();
}

bool DailyRewardManager::CanCollectDailyReward(const DailyRewardSetting& day) {
  return IsNextDailyReward(day) && EconomyQueries::IsDailyRewardReadyToCollect();
}

bool DailyRewardManager::IsRewardActive() {
  return !GetAllDailyRewards().empty() && EconomyQueries::IsDailyRewardReadyToCollect();
}

Engine::Ptr<DailyRewardSetting> DailyRewardManager::FindRewardToCollect() {
  return FirstRecord(GameSettingsManager::Settings().DailyRewards, CanCollectDailyReward);
}

bool DailyRewardManager::ClaimDailyReward(const DailyRewardSetting& day) {
  // Also guarantees a loaded game, since IsNextDailyReward fails without one. The dereference
  // below relies on that.
  if (!CanCollectDailyReward(day)) return false;
  const RewardsSource gift = GiftOf(day.ForPlayer());
  GameState& game = *gameState();
  game.Totals->TotalDailyLoginRewardsClaimed++;
  // Time and index are recorded before anything is given, so whatever runs during the giving or
  // the event already sees the calendar moved on.
  game.Challenges->LastDailyRewardCollectTime = TimeManager::Time();
  game.Challenges->DailyRewardCollectIndex++;
  RewardManager::GiveRewards(gift);
  Engine::Guarded("Daily reward", GameEvents::Trigger_OnDailyRewardCollected);
  // Last, so that the save holds the gift together with the new index.
  SaveRequests::SaveEverywhere();
  return true;
}

}  // namespace Tovra
