/*
 * Checks the goals, their chests, the daily rewards and the referral rewards of a document.
 * CheckGoals runs two lists of goals through one template, which works because both record types
 * have the members it reads, and then turns to the lists with rules of their own. What a goal may
 * aim at depends on its type, so the type is looked up first and the GoalKind found decides how
 * CheckTarget judges the target.
 */
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/GoalPlaces.h"
#include "game/Setting/Check/RewardCheck.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/Rewards/RewardDropTypes.h"

namespace Tovra::Check {
namespace {

// One that names nothing would stand at 0 for ever.
void CheckTarget(const Document& document, const Place& place, const GoalKind& kind,
                 std::string_view target) {
  // The set does not depend on the document, so it is built once, at the first call.
  static const Ids places = {"Event", "HighestLocation", "EarningLocation", "PreviousLocation"};
  // With ChooseEarning or ChooseBottleneck the target must be one of the places, and Anywhere is
  // refused. With Choose, Anywhere is allowed and falls through to the second list, which contains
  // it.
  if (kind.Choose == GoalPlaces::ChooseEarning || kind.Choose == GoalPlaces::ChooseBottleneck ||
      (kind.Choose == GoalPlaces::Choose && target != GoalPlaces::Anywhere)) {
    place.ExpectAmong(places, target, "place of goals");
    return;
  }
  static const Ids others = {std::string(GoalPlaces::Anywhere),
                             "Event",
                             "GrowRoom",
                             "StockRoom",
                             "Dispensary",
                             "Common",
                             "Rare",
                             "Epic",
                             "Legendary"};
  // A target outside the list may still be the id of a country, and an empty one passes.
  if (!others.contains(target)) place.ExpectEmptyOrAmong(document.CountryIds, target, "target of goals");
}

template <class Goal>
void CheckGoalList(const Document& document, const Rows<Goal>& goals) {
  goals.ExpectUnique("id", &Goal::GoalId);
  goals.ExpectRange("gcmn", &Goal::GoalCountMinBase, "gcmx", &Goal::GoalCountMaxBase);
  goals.ExpectRange("gpmn", &Goal::GoalPointMin, "gpmx", &Goal::GoalPointMax);
  goals.ExpectRange("ml", &Goal::MinLocationCount, "mx", &Goal::MaxLocationCount);
  for (const auto& goal : goals) {
    goal["ltid"].ExpectEmptyOrAmong(document.LootTableIds, goal->LootTableId, "loot table");
    const GoalKind* kind = GoalKind::Find(goal->GoalType);
    // An unknown type leaves no kind to follow, so the row is left here with one finding before
    // the pointer is used. Its target and title then stay unchecked.
    if (!goal["gtp"].Expect(kind, "is no type of goal")) continue;
    CheckTarget(document, goal["gt"], *kind, goal->GoalTarget);
    // Only a goal whose kind belongs to an event may go without a title key.
    goal["tk"].Expect(kind->IsOfEvent() || !goal->TitleKey.empty(), "names no title");
  }
}

void CheckGoalChests(const Document& document) {
  static const Ids periods = {"daily", "weekly"};
  const Rows chests(document["goalRewardSchedule"], document.Settings.GoalRewardScheduleSettings);
  chests.ExpectUnique("i", &GoalRewardScheduleSetting::Id);
  chests.ExpectRange("ml", &GoalRewardScheduleSetting::MinLocation, "mx",
                     &GoalRewardScheduleSetting::MaxLocation);
  for (const auto& chest : chests) {
    chest["t"].ExpectAmong(periods, chest->GoalType, "kind of goal");
    chest["lb"].ExpectAmong(document.LootBoxIds, chest->LootBoxId, "loot box");
  }
}

void CheckDailyRewards(const Document& document) {
  // Gathered once for all the rows, since it builds sets from several lists.
  const RewardNames names(document);
  const Rows rewards(document["dailyRewards"], document.Settings.DailyRewards);
  rewards.ExpectUnique("k", &DailyRewardSetting::Key);
  rewards.ExpectNumbered("d", &DailyRewardSetting::Day, 1, 0, "day");
  for (const auto& reward : rewards) {
    // A crate or a boost is named by a text in "rv". For the other types the number in "qu" is
    // turned into text, so a type of cards is reported here: CheckReward wants a form like
    // "5:table" for it, and "5" alone has no colon.
    const bool isCrate = reward->RewardType == RewardDropTypes::Crate;
    // The others have their amount in a field of its own.
    if (isCrate || reward->RewardType == RewardDropTypes::Boost)
      CheckReward(names, reward["rt"], reward->RewardType, reward["rv"], reward->RewardValue);
    else
      CheckReward(names, reward["rt"], reward->RewardType, reward["qu"], std::to_string(reward->Quantity));
    // A crate may leave its quantity at 0, but a boost needs both a known key and a quantity.
    reward["qu"].Expect(isCrate || reward->Quantity > 0, "must be above 0");
  }
}

}  // namespace

void CheckGoals(const Document& document) {
  CheckGoalList(document, Rows(document["goals2"], document.Settings.DailyGoalSettings));
  CheckGoalList(document, Rows(document["tournamentGoals"], document.Settings.TournamentGoals));
  CheckGoalChests(document);
  CheckDailyRewards(document);
  Rows(document["referral"], document.Settings.ReferralRewards).ExpectUnique("i", &ReferralRewardSetting::Id);
}

}  // namespace Tovra::Check
