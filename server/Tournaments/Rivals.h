#pragma once

#include <span>
#include <string>

namespace Server {

// Somebody whom the server makes up, so that there is a contest while too few people play. His score is
// worked out whenever somebody looks, and always rises, slowly enough that nobody is overtaken by a jump.
struct Rival {
  std::string Name;
  std::string Avatar;
  // From 0 to 1, spread evenly over a bracket.
  double Talent = 0;
};

// How fast the rivals of a goal tournament gather points: a curve over its time that the tier alone decides.
struct PointsPace {
  static constexpr double MostPointsADay = 7250;

  double ScoreOf(const Rival& rival, double seconds) const;

  // From 1 on.
  double Tier = 1;
};

// How fast the rivals of a live event earn. Nothing that players do changes it: the measure is the event's
// own reward track, which is cut to their visits. Somebody who comes five times a day is one goal further
// with each, and has two thirds of them in the end; who comes each hour has them all on the last day. So a
// rival goes along the track evenly, with a first step in his first minutes, and his talent says how far he
// comes.
struct CashPace {
  double ScoreOf(const Rival& rival, double seconds) const;

  // What each asks for, the least first.
  std::span<const double> Goals;
  double Duration = 1;
};

}  // namespace Server
