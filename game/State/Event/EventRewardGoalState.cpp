/*
 * Tracks how far the player's earnings in an event have come towards one reward. CreateForSetting
 * freezes the target and the starting earnings, and CurrentValue and Progress measure against
 * those frozen numbers. RewardSetting looks the reward up anew on each call, so description, type
 * and trophy come out empty or false once the configuration no longer has it. After
 * HasHitTargetValue is set, value and progress read as complete whatever the country record says.
 */
#include "game/State/Event/EventRewardGoalState.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {

Engine::Ptr<EventRewardGoalState> EventRewardGoalState::CreateForSetting(const EventState& event,
                                                                         const EventRewardSetting& reward) {
  const auto goal = Engine::MakePtr<EventRewardGoalState>();
  goal->RewardKey = reward.Key;
  goal->LocationId = event.Key;
  goal->TargetValue = reward.GoalTarget;
  // The target counts from zero earnings, not from this value: with 100 earned by now and a target
  // of 400, Description speaks of 300.
  goal->ValueAtStart = event.countryState()->LifeTimeEarning;
  goal->GameTimeWhenStarted = gameState()->Totals->TimeSpentInGame;
  return goal;
}

std::string EventRewardGoalState::Description() const {
  return RewardSetting() ? EventRewardSetting::TitleFor(TargetValueDeltaFromStart()) : "";
}

std::string_view EventRewardGoalState::GoalType() const {
  return RewardSetting() ? RewardSetting()->GoalType() : std::string_view();
}

double EventRewardGoalState::GoalTarget() const { return RewardSetting() ? RewardSetting()->GoalTarget : 0; }

double EventRewardGoalState::CurrentValue() const {
  if (HasHitTargetValue) return TargetValue;
  // Only looks the record up, where CreateForSetting creates it; without one the value is 0.
  const auto& country = gameState()->FindCountryState(LocationId);
  return country ? country->LifeTimeEarning : 0;
}

float EventRewardGoalState::Progress() const {
  const double way = TargetValueDeltaFromStart();
  // Begun at 100 with a target of 400, earnings of 250 give 150 / 300 = 0.5. A target already
  // passed at the start counts as complete, which also keeps the division away from zero.
  return HasHitTargetValue || way <= 0 ? 1 : static_cast<float>(ProgressDeltaFromStart() / way);
}

Engine::Ptr<EventRewardSetting> EventRewardGoalState::RewardSetting() const {
  const auto& event = GameSettingsManager::FindEvent(LocationId);
  const auto reward =
      event && event->BalanceSettings() ? event->BalanceSettings()->FindEventReward(RewardKey) : nullptr;
  if (!reward) return {};
  for (const auto& drop : reward->Rewards()) {
    event->BindStrain(*drop);
    if (drop->RewardType() == RewardDropTypes::Avatar) drop->mRewardValue = event->AvatarReward;
  }
  return reward;
}

bool EventRewardGoalState::HasEarnedTrophy() const {
  const auto reward = HasHitTargetValue ? RewardSetting() : nullptr;
  return reward && reward->AwardsTrophy();
}

void EventRewardGoalState::Fields(Engine::FieldList& f) {
  f("k", RewardKey);
  f("lid", LocationId);
  f("counter", Counter);
  f("startValue", ValueAtStart);
  f("targetValue", TargetValue);
  f("haf", HasAlertedWhenFinished);
  f("hhtv", HasHitTargetValue);
  f("hsua", HasSeenUnlockAnimation);
  f("hsta", HasSeenTrophyAnimation);
  f("hbpr", HasBoughtPremiumReward);
  f("data", Data);
  f("gtws", GameTimeWhenStarted);
  f("gtwf", GameTimeWhenFinished);
}

}  // namespace Tovra
