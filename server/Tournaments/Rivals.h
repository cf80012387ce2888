#pragma once

#include <string>

#include "engine/Core/RandomGenerator.h"

namespace Server {

constexpr double SecondsADay = 86'400;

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
  double ScoreOf(const Rival& rival, double seconds) const;

  // From 1 on.
  double Tier = 1;
};

// How fast the rivals at a live event earn. Only its players know how much cash the event yields, so the
// rivals take their measure from the best of them:
// - In his first minutes each earns a share of what he does, and stays behind him.
// - From then on their scores grow like a power of the time, and the pace is that power: at first that of a
//   player who comes every day. A talented rival keeps it up, and most do not.
// - Each time that the event has lasted twice as long, they slow down if he has, since events get harder. But
//   they slow by a quarter at most, so whoever stops playing is overtaken.
// - Nothing that he earns ever makes them faster, so every effort counts.
struct CashPace {
  double ScoreOf(const Rival& rival, double seconds) const;
  // Takes his measure, when it is time to. True when this has changed what is to be kept.
  bool Measure(double seconds);

  // What the best player has now. Not kept with the rest.
  double Best = 0;

  // When he was measured last, and what he had.
  double MarkTime = 0;
  double MarkScore = 0;
  // What he had at the end of his first minutes. 0 until then.
  double StartScore = 0;
  // By how many powers of e a rival who keeps the pace had grown from then to the mark.
  double Growth = 0;
  double Pace = 0;
};

namespace Names {

// As players call themselves.
std::string Draw(Engine::RandomGenerator& random);
std::string DrawAvatar(Engine::RandomGenerator& random);

}  // namespace Names

}  // namespace Server
