/*
 * Plays a scripted player through all his visits and reports how far the daily and weekly goals
 * carried him. Before the first visit of a new day the day that has ended is noted, and after each
 * visit the gifts are counted if a new week has been assigned. Both notes read the one running
 * game, so they depend on being taken at these moments. At the end a day without play is tried,
 * and in the built-in world the run fails if the bar is full too seldom or fills by itself.
 */
#include <algorithm>
#include <array>
#include <cstdio>
#include <map>
#include <stdexcept>

#include "game/Managers/GameStateManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Manager = MainGameGoalManager;

// Of the days on which the player has goals, the share on which he fills the bar.
constexpr double CasualShare = 0.6;
// Asked of the style "keen" only; every other style is measured by the casual share.
constexpr double KeenShare = 0.9;

// Up to the last chest but one: the last asks for every goal, until research lowers that.
int PointsOfFullBar() {
  const auto chests = Manager::GetDailyGoalRewards();
  // Of four chests the third one counts. With fewer than two the bar needs 0 points, so each day
  // with goals is a full one.
  return chests.size() < 2 ? 0 : chests[chests.size() - 2]->RequiredPoints();
}

std::string Text(std::size_t done, std::size_t of) { return std::to_string(done) + "/" + std::to_string(of); }

using Gifts = std::array<double, 10>;

// What the player has been given so far, without what the tables' milestones pay.
Gifts CountGifts() {
  const GameState& game = State();
  double tokins = game.Totals->TotalTokinsEarned;
  for (const auto& [id, location] : game.Business->AllGrowLocationsState)
    tokins -= location->TotalMilestoneTokinsCollected;
  // The order must match the names in Weeks::Print, which pairs them by index. Skill points
  // already spent are added to those in hand, so that spending them does not look like a loss.
  return {1.0 * game.Totals->TotalCommonCardsCollected,
          1.0 * game.Totals->TotalRareCardsCollected,
          1.0 * game.Totals->TotalEpicCardsCollected,
          1.0 * game.Totals->TotalLegendaryCardsCollected,
          1.0 * game.Totals->TotalCommonManagerCardsCollected,
          1.0 * game.Totals->TotalRareManagerCardsCollected,
          1.0 * game.Totals->TotalEpicManagerCardsCollected,
          1.0 * game.Business->SkillPoints + game.Totals->TotalSkillPointsSpent,
          tokins,
          1.0 * game.Gems()};
}

// How each day ended.
class Diary {
 public:
  Diary() : _table({">Day", ">Goals", ">Points", ">Chests", ">Week", ">Chests", "Not done"}) {}

  // Has to run before the next day's first visit, while the slots still hold the goals of the day
  // that is noted.
  void Note(int day) {
    const auto& slots = Manager::AllGoalSlots();
    std::string open;
    for (const auto& slot : slots) {
      // Goes by what was claimed: a goal that is reached but not collected is still listed as
      // open.
      if (!slot->HasClaimed)
        open += (open.empty() ? "" : "; ") + slot->goalState->Description() + " (" +
                slot->goalState->ProgressText() + ")";
    }
    // A day without goals gets its row, but counts neither for nor against the share of full days.
    if (!slots.empty()) _days++;
    if (!slots.empty() && Manager::GetDailyGoalPoints() >= PointsOfFullBar()) _fullDays++;
    _table.AddRow(
        {std::to_string(day),
         Text(std::ranges::count(slots, true, [](const auto& slot) { return slot->HasClaimed; }),
              slots.size()),
         std::to_string(Manager::GetDailyGoalPoints()),
         Text(State().Challenges->DailyGoalRewardsClaimed.size(), Manager::GetDailyGoalRewards().size()),
         std::to_string(Manager::GetWeeklyGoalPoints()),
         Text(State().Challenges->WeeklyGoalRewardsClaimed.size(), Manager::GetWeeklyGoalRewards().size()),
         open});
  }

  void Print() const {
    _table.Print();
    std::printf("\nThe bar was full on %d of %d days.\n", _fullDays, _days);
  }
  double ShareOfFullDays() const { return _days > 0 ? 1.0 * _fullDays / _days : 0; }

 private:
  TextTable _table;
  int _days = 0;
  int _fullDays = 0;
};

// What whole weeks bring.
class Weeks {
 public:
  void Note() {
    // The exchange stores the present week and hands back the one before, so that only the first
    // visit after a change gets past this.
    if (std::exchange(_week, State().Challenges->WeeklyGoalsLastWeekAssigned) ==
        State().Challenges->WeeklyGoalsLastWeekAssigned)
      return;
    _mondays.push_back(CountGifts());
  }

  void Print() const {
    // The first one is the day on which the player began.
    const auto weeks = std::ssize(_mondays) - 2;
    // With five entries there are three whole weeks, from the second entry to the fifth. Two
    // entries or fewer span none, and nothing is printed.
    if (weeks < 1) return;
    constexpr std::array Names = {
        "Common strain cards", "Rare",   "Epic", "Legendary", "Common manager cards", "Rare", "Epic",
        "Skill points",        "Tokins", "Gems"};
    std::puts("\nWhat a week's crates and gifts bring, without the tokins of milestones:");
    TextTable table({"", ">A week"});
    for (std::size_t kind = 0; kind < Names.size(); kind++) {
      char amount[32];
      std::snprintf(amount, sizeof amount, "%.1f",
                    (_mondays.back()[kind] - _mondays[1][kind]) / static_cast<double>(weeks));
      table.AddRow({Names[kind], amount});
    }
    table.Print();
  }

 private:
  int _week = 0;
  std::vector<Gifts> _mondays;
};

}  // namespace

void Goals(Engine::Arguments& arguments) {
  ScriptedGame game(arguments);
  Diary diary;
  Weeks weeks;
  int day = 1;
  for (const Visit& visit : game.Visits()) {
    const int today = static_cast<int>(visit.Start / SecondsPerDay) + 1;
    // A visit halfway through the second day gives 1.5, cut to 1, plus 1: day 2. The exchange
    // notes the old day and moves on to the new one; days without a visit get no row.
    if (today != day) diary.Note(std::exchange(day, today));
    game.player().Play(visit);
    weeks.Note();
  }
  // No later visit closes the last day, so it is noted here.
  diary.Note(day);
  diary.Print();
  weeks.Print();

  // Whoever only looks in the next evening finds the goals of that day as they were.
  const double evening = (game.Days() + 1) * SecondsPerDay - 1;
  // After 7 days this is the first second of day 8, and the second look is its last, so nothing
  // but time lies between the two.
  game.player().LookIn(evening - SecondsPerDay + 1);
  game.player().LookIn(evening);
  const int idlePoints = Manager::GetDailyGoalPoints();
  std::printf("\nA day without play brings %d of %d points.\n", idlePoints, PointsOfFullBar());
  std::fflush(stdout);

  game.ExpectNoErrors();
  // The shares are set for the built-in world; any other one is only checked for errors.
  if (!game.IsBuiltInWorld()) return;
  if (diary.ShareOfFullDays() < (game.Style() == "keen" ? KeenShare : CasualShare))
    throw std::runtime_error("the bar is too seldom full");
  if (idlePoints >= PointsOfFullBar()) throw std::runtime_error("the goals are reached without play");
}

}  // namespace Tools::Lab
