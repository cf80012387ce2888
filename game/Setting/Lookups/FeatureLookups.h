#pragma once

#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

// Goals, daily rewards and the other small features.
struct FeatureLookups {
  static const Engine::Ptr<GoalSetting>& FindDailyGoal(std::string_view goalId);
  static const Engine::Ptr<TournamentGoalSetting>& FindTournamentGoal(std::string_view goalId);
  static const Engine::Ptr<GoalRewardScheduleSetting>& FindGoalRewardSetting(std::string_view rewardId);
  static const Engine::Ptr<DailyRewardSetting>& FindDailyReward(std::string_view key);
  static RecordSpan<ReferralRewardSetting> FindFriendReferralCrates();
  static const Engine::Ptr<TestGroupSetting>& FindTestGroup(std::string_view id);
  static const Engine::Ptr<HUDAlertSetting>& FindHUDAlert(std::string_view key);
  static const Engine::Ptr<AvatarSetting>& FindAvatarByKey(std::string_view key);
  static const Engine::Ptr<AvatarSetting>& FindAvatarByAddressable(std::string_view address);
  // The first needs the key exactly as it is written; the second ignores case.
  static const Engine::Ptr<LabelSetting>& FindLabel(std::string_view key);
  static RecordSpan<LabelSetting> FindLabels(std::string_view key);
};

}  // namespace Tovra
