/*
 * Looks up the records of small features, such as goals, daily rewards, avatars and labels, each
 * in an index or list of its own. Most methods pass the key on unchanged; labels are the
 * exception, as an exact match is picked out of a search that ignores case.
 */
#include "game/Setting/Lookups/FeatureLookups.h"

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LabelStore.h"
#include "game/Setting/Lookups/Sources.h"

namespace Tovra {

using namespace Sources;

const Engine::Ptr<GoalSetting>& FeatureLookups::FindDailyGoal(std::string_view goalId) {
  return Main().DailyGoals.Find(goalId);
}

const Engine::Ptr<TournamentGoalSetting>& FeatureLookups::FindTournamentGoal(std::string_view goalId) {
  return Main().TournamentGoals.Find(goalId);
}

const Engine::Ptr<GoalRewardScheduleSetting>& FeatureLookups::FindGoalRewardSetting(
    std::string_view rewardId) {
  return Main().GoalRewards.Find(rewardId);
}

const Engine::Ptr<DailyRewardSetting>& FeatureLookups::FindDailyReward(std::string_view key) {
  // An empty key is logged but still looked up, unlike in FindTestGroup, which returns before the
  // search.
  if (key.empty()) Quelmar::Dev::LogError("NullOrEmpty key given to FindDailyReward");
  return Main().DailyRewards.Find(key);
}

RecordSpan<ReferralRewardSetting> FeatureLookups::FindFriendReferralCrates() {
  // The whole list, without a filter.
  return Document().ReferralRewards;
}

const Engine::Ptr<TestGroupSetting>& FeatureLookups::FindTestGroup(std::string_view id) {
  if (!id.empty()) return Main().TestGroups.Find(id);
  Quelmar::Dev::LogError("NullOrEmpty key given to FindTestGroup");
  return NoRecord<TestGroupSetting>;
}

const Engine::Ptr<HUDAlertSetting>& FeatureLookups::FindHUDAlert(std::string_view key) {
  return Main().HudAlerts.Find(key);
}

const Engine::Ptr<AvatarSetting>& FeatureLookups::FindAvatarByKey(std::string_view key) {
  return Main().Avatars.Find(key);
}

const Engine::Ptr<AvatarSetting>& FeatureLookups::FindAvatarByAddressable(std::string_view address) {
  return Main().AvatarsByAddress.Find(address);
}

const Engine::Ptr<LabelSetting>& FeatureLookups::FindLabel(std::string_view key) {
  // The search may bring back several spellings, such as "Win" and "WIN", so the key is compared
  // again. The returned reference points at an element behind the span, which must therefore
  // outlive this call.
  for (const Engine::Ptr<LabelSetting>& row : FindLabels(key)) {
    if (row->Key == key) return row;
  }
  // A reference must not point at a local, hence the shared empty record.
  return NoRecord<LabelSetting>;
}

RecordSpan<LabelSetting> FeatureLookups::FindLabels(std::string_view key) {
  return LabelStore::FindLabels(key);
}

}  // namespace Tovra
