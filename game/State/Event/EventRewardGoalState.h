#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

struct EventRewardSetting;
struct EventState;

// The progress towards one reward of a live event.
struct EventRewardGoalState : BaseNonComponent {
  // Every goal is to earn cash in the event. It begins with what is earned by now.
  static Engine::Ptr<EventRewardGoalState> CreateForSetting(const EventState& event,
                                                            const EventRewardSetting& reward);

  // With the event's reward strains and avatar written into its drops.
  Engine::Ptr<EventRewardSetting> RewardSetting() const;
  // What is to be earned for it from its beginning on, whatever the balance file says by now.
  std::string Description() const;
  std::string_view GoalType() const;
  // By the balance file.
  double GoalTarget() const;
  // Of a goal that is cleared, its target.
  double CurrentValue() const;
  float Progress() const;
  double TargetValueDeltaFromStart() const { return TargetValue - ValueAtStart; }
  double ProgressDeltaFromStart() const { return CurrentValue() - ValueAtStart; }
  double GameTimeToComplete() const { return GameTimeWhenFinished - GameTimeWhenStarted; }
  bool HasEarnedTrophy() const;

  void Fields(Engine::FieldList& f);

  std::string RewardKey;
  std::string LocationId;
  double Counter = 0;
  double ValueAtStart = 0;
  double TargetValue = 0;
  bool HasAlertedWhenFinished = false;
  bool HasHitTargetValue = false;
  bool HasSeenUnlockAnimation = false;
  bool HasSeenTrophyAnimation = false;
  // Without having reached the goal.
  bool HasBoughtPremiumReward = false;
  // Belongs to the goal's processor.
  std::string Data;
  double GameTimeWhenStarted = 0;
  double GameTimeWhenFinished = 0;
};

}  // namespace Tovra
