#include "server/Tournaments/Rivals.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "server/Tournaments/Contest.h"

namespace Server {
namespace {

// The time that he has played: people sleep, each at hours of his own. It never stands still.
double AwakeTime(const Rival& rival, double seconds) {
  constexpr double Depth = 0.8;
  const double bedtime = 2 * std::numbers::pi * std::fmod(rival.Talent * 7.3, 1);
  const double turn = 2 * std::numbers::pi * seconds / SecondsADay;
  return seconds -
         Depth * SecondsADay / (2 * std::numbers::pi) * (std::sin(turn + bedtime) - std::sin(bedtime));
}

// Of the whole track. Half of them do not come as far as somebody who looks in once a day.
double ReachOf(const Rival& rival) { return 0.04 + 0.93 * std::pow(rival.Talent, 2.5); }

// So many goals and a part of the way to the next one. It grows by the same factor in equal steps.
double CashAt(std::span<const double> goals, double way) {
  const auto passed = static_cast<std::size_t>(way);
  if (passed >= goals.size()) return goals.back();
  const double part = way - std::floor(way);
  return passed == 0 ? std::pow(goals[0], part) - 1
                     : goals[passed - 1] * std::pow(goals[passed] / goals[passed - 1], part);
}

}  // namespace

double PointsPace::ScoreOf(const Rival& rival, double seconds) const {
  constexpr double MoreEachTier = 0.25;
  const double keenness = 0.01 + 0.99 * std::pow(rival.Talent, 6);
  const double day = MostPointsADay * (1 + MoreEachTier * (Tier - 1)) * keenness;
  constexpr double PointsOfAGoal = 5;
  return std::floor(day * AwakeTime(rival, seconds) / SecondsADay / PointsOfAGoal) * PointsOfAGoal;
}

double CashPace::ScoreOf(const Rival& rival, double seconds) const {
  constexpr double FirstMinutes = 600;
  constexpr double FirstStep = 0.1;
  seconds = std::min(seconds, Duration);
  const double share = std::clamp(AwakeTime(rival, seconds) / Duration, 0.0, 1.0);
  const double way = FirstStep * std::min(1.0, seconds / FirstMinutes) + (1 - FirstStep) * share;
  return std::floor(CashAt(Goals, ReachOf(rival) * way * static_cast<double>(Goals.size())));
}

}  // namespace Server
