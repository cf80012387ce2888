/*
 * Counts tournament points week by week and ranks each sum among computed rivals. NoteWeek closes
 * the week that has passed, turning the goals' progress into results, and sets out fresh goals;
 * Look lets them progress in between. Until the first NoteWeek there are no goals to watch.
 */
#include "tools/lab/Timeline/Contests.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>

#include "game/Managers/Goals/GoalKind.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "server/Tournaments/Bracket.h"
#include "tools/lab/TextTable.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

GoalWatch::Slots& Goals() {
  // Static because the lambda given to the watch captures nothing; all Contests share this one
  // list.
  static GoalWatch::Slots goals;
  return goals;
}

int PlaceOf(double points, double tier) {
  int place = 1;
  // Talents lie evenly between 0 and 1: five seats would give four rivals at 0.125, 0.375, 0.625
  // and 0.875. Only a higher score pushes the player down, so a tie is his.
  for (int seat = 1; seat < Server::Bracket::Seats; seat++) {
    const Server::Rival rival{.Talent = (seat - 0.5) / (Server::Bracket::Seats - 1)};
    place += Server::PointsPace{std::max(tier, 1.0)}.ScoreOf(rival, SecondsPerWeek) > points;
  }
  return place;
}

}  // namespace

Contests::Contests() : _watch([]() -> const GoalWatch::Slots* { return &Goals(); }) { _watch.Start(*this); }

void Contests::NoteWeek(const Visit& next) {
  // The first visit passes at week 0 with no goals yet, which leaves no results and opens week 1.
  if (next.Start < _week * SecondsPerWeek) return;
  std::map<std::string, double> points;
  for (const auto& slot : Goals()) {
    const auto& goal = GameSettingsManager::FindTournamentGoal(slot->goalState->GoalId);
    points[goal->TournamentGroupId] +=
        std::floor(slot->goalState->ProgressDeltaFromStart()) * slot->goalState->GoalPointDrop;
  }
  for (const auto& [group, sum] : points)
    _results.push_back({group, _week, sum, PlaceOf(sum, std::atof(_tier.c_str()))});
  _week++;
  Begin();
}

void Contests::Begin() {
  Goals().clear();
  for (const auto& setting : GameSettingsManager::Settings().TournamentGoals) {
    const GoalKind* kind = GoalKind::Find(setting->GoalType);
    if (!kind || (kind->IsOffered && !kind->IsOffered(*setting))) continue;
    const auto slot = Engine::MakePtr<GoalSlotState>();
    slot->goalState = GoalState::CreateForSetting(setting);
    if (slot->goalState) Goals().push_back(slot);
  }
  // Kept until the next week begins, so results are ranked by the tier in which their week
  // started.
  _tier = GameSettingsManager::TournamentTier("garden");
}

void Contests::Print() const {
  TextTable table({"Tournament", ">Week", ">Points", ">Place"});
  for (const auto& [group, week, points, place] : _results)
    table.AddRow({group, std::to_string(week), std::to_string(std::lround(points)), std::to_string(place)});
  table.Print();
}

}  // namespace Tools::Lab
