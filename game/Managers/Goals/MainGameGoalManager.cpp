/*
 * Runs the daily goals, their points and the chests that points open. Once a second at most, Step
 * has KeepCalendar compare the saved day and week with today's; when either has changed, it
 * collects finished goals, opens the chests reached and only then begins the new week and day. On
 * every step the watch also looks at one goal. Claims by the player go through
 * CollectDailyGoalSlot and ClaimReward, and share the same saved points and lists of claimed
 * chests.
 */
#include "game/Managers/Goals/MainGameGoalManager.h"

#include <algorithm>
#include <iterator>

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Goals/GoalDay.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/DateTimeExtensions.h"

namespace Tovra {
namespace {

using namespace std::chrono;
using Chest = MainGameGoalManager::Chest;

const Engine::ComponentRegistration<MainGameGoalManager> RegisteredMainGameGoalManager;

const Engine::Ptr<GameState>& Game() { return BaseNonComponent::gameState(); }

sys_days Today() { return floor<days>(TimeManager::NowDateTime()); }

// The first of January is 1, so 0 can stand for no day at all.
int DayOfYear(sys_days day) {
  return static_cast<int>((day - sys_days(year_month_day(day).year() / January / 1)).count()) + 1;
}

int DaysSince1970(sys_days day) { return static_cast<int>(day.time_since_epoch().count()); }

// 1970 began on a Thursday.
int MondayOf(int date) { return date - (date + 3) % 7; }

// A start with a wrong date leads into another week, and the next one back into that of before.
void BeginWeek(SavedChallenges& saved, int week) {
  saved.WeeklyGoalsLastWeekAssigned = week;
  // The points and claims of the week that ends are set aside, and those set aside before come
  // back. Whether they may stay is settled below.
  std::swap(saved.WeeklyGoalPointBalance, saved.FormerWeekGoalPoints);
  std::swap(saved.WeeklyGoalRewardsClaimed, saved.FormerWeekGoalRewardsClaimed);
  // GoalDate must still be that of the old week here, which is why BeginDay, which overwrites it,
  // runs later. Say the week of Monday 4 ends with 80 points and the clock jumps to Monday 11: the
  // 80 are set aside under 4, and the new week starts from 0. If the clock goes back to 4, the 80
  // return and are kept, as the noted Monday is this week's.
  if (std::exchange(saved.FormerGoalMonday, MondayOf(saved.GoalDate)) != MondayOf(DaysSince1970(Today()))) {
    saved.WeeklyGoalPointBalance = 0;
    saved.WeeklyGoalRewardsClaimed.clear();
  }
  saved.LocationUnlockCountWhenGoalsAssigned = EconomyQueries::LocationUnlockedCount();
}

void BeginDay(GameState& game, int day) {
  game.Challenges->DailyGoalsLastDayAssigned = day;
  game.Challenges->GoalDate = DaysSince1970(Today());
  game.Challenges->DailyGoalPointBalance = 0;
  game.Challenges->DailyGoalRewardsClaimed.clear();
  GoalDay::Begin(game);
}

// The track of a week is that of its first day.
bool IsOnTrack(const GoalRewardScheduleSetting& chest) {
  // Both ends belong to the track: one from 2 to 4 holds a player who had 4 towns when the week
  // began. Without a game the number is 0.
  const int locations = Game() ? Game()->Challenges->LocationUnlockCountWhenGoalsAssigned : 0;
  return chest.MinLocation <= locations && locations <= chest.MaxLocation;
}

std::vector<Chest> ChestsWhere(bool (GoalRewardScheduleSetting::*isOfKind)() const) {
  std::vector<Chest> chests;
  std::ranges::copy_if(GameSettingsManager::Settings().GoalRewardScheduleSettings, std::back_inserter(chests),
                       [&](const Chest& chest) { return ((*chest).*isOfKind)() && IsOnTrack(*chest); });
  return chests;
}

// A game must be loaded, so callers test that first.
std::vector<std::string>& ClaimedOf(const GoalRewardScheduleSetting& chest) {
  return chest.IsDaily() ? Game()->Challenges->DailyGoalRewardsClaimed
                         : Game()->Challenges->WeeklyGoalRewardsClaimed;
}

void ReportClaim(const GoalRewardScheduleSetting& chest) {
  // The points needed are reported under the chest's own kind, and the field of the other kind is
  // left blank.
  const auto pointsOf = [&](bool isOfKind) {
    return isOfKind ? AnalyticsValue(std::int64_t{chest.RequiredPoints()}) : AnalyticsValue("");
  };
  AnalyticsManager::Send(
      "goal_claim", {{"goal_id", chest.Id},
                     {"goal_points", std::int64_t{Game()->Totals->TotalGoalPointsCollected}},
                     {"goal_daily_current_points", std::int64_t{Game()->Challenges->DailyGoalPointBalance}},
                     {"goal_weekly_current_points", std::int64_t{Game()->Challenges->WeeklyGoalPointBalance}},
                     {"goal_daily_max_points", pointsOf(chest.IsDaily())},
                     {"goal_weekly_max_points", pointsOf(chest.IsWeekly())}});
}

// All together, and each at most once.
bool Open(const std::vector<Chest>& chests) {
  // The list must not be empty. Its first chest names the source for all of them, even when daily
  // and weekly ones are opened together.
  const bool isDaily = chests.front()->IsDaily();
  RewardsSource crates(isDaily ? ERewardSourceType::DAILY_GOAL : ERewardSourceType::WEEKLY_GOAL,
                       (isDaily ? "DailyGoal-" : "WeeklyGoal-") + chests.front()->Id,
                       ERewardDisplayType::POPUP, FirstLocationId);
  for (const Chest& chest : chests) crates.OpenLootBox(chest->LootBoxId);
  // Nothing has been marked as claimed yet, so chests that gave nothing can be opened another
  // time.
  if (crates.HoldsNothing()) return false;
  // They are marked before the rewards are given, so that whatever the giving sets off already
  // finds them claimed.
  for (const Chest& chest : chests) {
    ClaimedOf(*chest).push_back(chest->Id);
    Game()->Totals->TotalGoalRewardsClaimed++;
  }
  RewardManager::GiveRewards(crates);
  for (const Chest& chest : chests) {
    ReportClaim(*chest);
    Engine::Guarded("Goal crate", chest->IsDaily() ? GameEvents::TriggerDailyGoalCrateClaimed
                                                   : GameEvents::TriggerWeeklyGoalCrateClaimed);
  }
  SaveRequests::SaveEverywhere();
  return true;
}

std::vector<Chest> ReachedChests(bool ofDay, bool ofWeek) {
  std::vector<Chest> chests;
  for (const Chest& chest : GameSettingsManager::Settings().GoalRewardScheduleSettings) {
    if (((ofDay && chest->IsDaily()) || (ofWeek && chest->IsWeekly())) &&
        MainGameGoalManager::IsRewardReadyToClaim(*chest))
      chests.push_back(chest);
  }
  return chests;
}

void KeepCalendar(GameState& game) {
  if (GameSettingsManager::Settings().DailyGoalSettings.empty()) return;
  const int week = DateTimeExtensions::ToIso8601Weeknumber(Today());
  const int day = DayOfYear(Today());
  const int today = DaysSince1970(Today());
  // A save without a date is taken to be of today, which leaves the decision to the numbers of the
  // day and the week.
  const int date = game.Challenges->GoalDate > 0 ? game.Challenges->GoalDate : today;
  // The number alone would not do, as week 10 comes again a year later; the Mondays tell the two
  // apart. The date alone would miss a reset, which sets the number to 0.
  const bool isNewWeek =
      week != game.Challenges->WeeklyGoalsLastWeekAssigned || MondayOf(date) != MondayOf(today);
  const bool isNewDay = day != game.Challenges->DailyGoalsLastDayAssigned || date != today;
  // This is the usual case, in which no date has changed.
  if (!isNewWeek && !isNewDay) return GoalDay::ReplaceDropped(game);
  // Nothing has been written by now, so a player who becomes eligible later gets his goals at the
  // next look.
  if (!MainGameGoalManager::IsPlayerEligible()) return;
  // What was finished in the last minute still counts for the week.
  for (const auto& slot : game.Challenges->DailyGoalSlots) MainGameGoalManager::CollectDailyGoalSlot(*slot);
  // Only chests whose own period is ending are opened for him. On an ordinary midnight the weekly
  // ones are left for him to claim.
  if (const auto chests = ReachedChests(isNewDay, isNewWeek); !chests.empty()) {
    // They open before the player's eyes, but not over what he is about.
    const Presentation& scene = Presentation::Current();
    // Leaving here keeps the old dates, so the next look tries again. Until then yesterday's goals
    // and points remain in force.
    if (scene.MayGivePendingReward() != Presentation::Leave::Now ||
        scene.IsScreenInTheWay("PopupGoalsTabbed"))
      return;
    Open(chests);
  }
  // First, since it says how far the player has come.
  if (isNewWeek) BeginWeek(*game.Challenges, week);
  // This sets the daily points to 0, so the collecting and the opening above have to be over.
  if (isNewDay) BeginDay(game, day);
  GameEvents::Trigger_OnGoalsChanged();
}

}  // namespace

// The watch gets a function and not the list, because the game may be absent or be replaced by
// another.
MainGameGoalManager::MainGameGoalManager()
    : _watch([]() -> const Slots* { return Game() ? &Game()->Challenges->DailyGoalSlots : nullptr; }) {}

bool MainGameGoalManager::IsPlayerEligible() {
  // Any one of four things will do: skipped tutorials, a second town, a prestige level above 1
  // where he is now, or a goals lesson whose conditions are met.
  if (!Game()) return false;
  if (Game()->Guidance->HasSkippedTutorialsByCheat || EconomyQueries::LocationUnlockedCount() > 1)
    return true;
  const auto& here = Game()->FindLocationState(Game()->CurrentLocationId);
  if (here && here->DisplayPrestigeLevel() > 1) return true;
  const auto lesson = TutorialTriggerSettings::ById("Goals");
  return lesson && lesson->AreConditionsMet();
}

const MainGameGoalManager::Slots& MainGameGoalManager::AllGoalSlots() {
  static const Slots none;
  return Game() ? Game()->Challenges->DailyGoalSlots : none;
}

bool MainGameGoalManager::CollectDailyGoalSlot(GoalSlotState& slot) {
  // A row that was open at midnight still has yesterday's.
  if (std::ranges::count(AllGoalSlots(), &slot, &Engine::Ptr<GoalSlotState>::Get) == 0) return false;
  // Points are added only after the slot has agreed to the claim.
  if (!slot.Claim()) return false;
  Game()->Totals->TotalGoalsFinished++;
  Game()->AddGoalPoints(slot.goalState->GoalPointDrop, "Goal-" + slot.goalState->GoalId);
  GameEvents::Trigger_OnGoalsChanged();
  return true;
}

void MainGameGoalManager::SkipGoalInSlot(GoalSlotState& slot) {
  const auto setting = slot.goalState ? slot.goalState->goalSetting() : nullptr;
  // The type is read through the goal, so it must be noted before the goal is dropped.
  if (setting) slot.PreviousGoalType = setting->GoalType;
  // Emptied before the draw: if no new goal is found, the slot stays empty and does not keep the
  // skipped one.
  slot.goalState = nullptr;
  slot.HasSeen = false;
  slot.AssignRandomGoal();
  GameEvents::Trigger_OnGoalsChanged();
}

int MainGameGoalManager::GetDailyGoalPoints() {
  return Game() ? Game()->Challenges->DailyGoalPointBalance : 0;
}
int MainGameGoalManager::GetWeeklyGoalPoints() {
  return Game() ? Game()->Challenges->WeeklyGoalPointBalance : 0;
}

std::vector<Chest> MainGameGoalManager::GetDailyGoalRewards() {
  return ChestsWhere(&GoalRewardScheduleSetting::IsDaily);
}

std::vector<Chest> MainGameGoalManager::GetWeeklyGoalRewards() {
  return ChestsWhere(&GoalRewardScheduleSetting::IsWeekly);
}

bool MainGameGoalManager::HasClaimedReward(const GoalRewardScheduleSetting& chest) {
  // An update may move the player to another track, on which the same chest has another name.
  const auto isSame = [&](const std::string& claimed) {
    const auto& other = GameSettingsManager::FindGoalRewardSetting(claimed);
    // If a chest for 50 points was claimed on the former track, the one for 50 on this track
    // counts as claimed, too. Two chests of the present track are told apart by their names, even
    // if they ask for the same points.
    return claimed == chest.Id ||
           (other && !IsOnTrack(*other) && other->BaseRequiredPoints == chest.BaseRequiredPoints);
  };
  // The game is tested first, since ClaimedOf reads from it.
  return Game() && std::ranges::any_of(ClaimedOf(chest), isSame);
}

bool MainGameGoalManager::IsRewardReadyToClaim(const GoalRewardScheduleSetting& chest) {
  const int points = chest.IsDaily() ? GetDailyGoalPoints() : GetWeeklyGoalPoints();
  // Chests of other tracks are never ready, so callers may run through the whole schedule.
  return Game() && IsOnTrack(chest) && points >= chest.RequiredPoints() && !HasClaimedReward(chest);
}

bool MainGameGoalManager::ClaimReward(const Chest& chest) {
  return chest && IsRewardReadyToClaim(*chest) && Open({chest});
}

int MainGameGoalManager::GetGoalPendingPoints() {
  const auto isFinished = [](const auto& slot) { return slot->IsReadyToClaim(); };
  const auto isReached = [](const Chest& chest) { return IsRewardReadyToClaim(*chest); };
  // Two finished goals and one chest that can be opened give 3. It is a number of things to
  // collect, not of goal points.
  return static_cast<int>(
      std::ranges::count_if(AllGoalSlots(), isFinished) +
      std::ranges::count_if(GameSettingsManager::Settings().GoalRewardScheduleSettings, isReached));
}

TimeManager::DateTime::duration MainGameGoalManager::TimeSpanUntilDailyGoalReset() {
  return Today() + days(1) - TimeManager::NowDateTime();
}

TimeManager::DateTime::duration MainGameGoalManager::TimeSpanUntilWeeklyGoalReset() {
  // The difference between weekdays runs from 0 to 6. On a Monday it is 0, which leaves the full 7
  // days, and on a Sunday it is 6, which leaves 1.
  const auto untilMonday = days(7) - (weekday(Today()) - Monday);
  return Today() + untilMonday - TimeManager::NowDateTime();
}

void MainGameGoalManager::ResetAllGoals() {
  if (!Game()) return;
  // No day or week has the number 0, so the next look begins both anew and fills the slots,
  // provided the player is eligible and no chest has to wait.
  Game()->Challenges->DailyGoalsLastDayAssigned = Game()->Challenges->WeeklyGoalsLastWeekAssigned = 0;
  Game()->Challenges->DailyGoalSlots = {};
  GameEvents::Trigger_OnGoalsChanged();
}

void MainGameGoalManager::Started() {
  BaseGameManager::Started();
  // The manager is the owner of the subscriptions.
  _watch.Start(*this);
}

void MainGameGoalManager::Step() {
  if (!Game() || !Presentation::Current().IsTimePassing()) return;
  // No date is worked out more than once a second.
  if (const std::int64_t now = TimeManager::Time(); std::exchange(_lastLook, now) != now)
    KeepCalendar(*Game());
  // This comes after the calendar, so that on a new day the watch looks at the new goals.
  _watch.Step();
}

}  // namespace Tovra
