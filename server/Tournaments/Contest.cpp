#include "server/Tournaments/Contest.h"

#include <algorithm>
#include <cmath>

#include "server/Tournaments/Rivals.h"

namespace Server {

double Contest::BracketStart(double began) const {
  const double first = IsOfEachPlayer ? 0 : Start;
  return first + std::floor((began - first) / Span()) * Span();
}

std::string Contest::TierNamed(std::string_view name) const {
  return std::ranges::count(Tiers, name) > 0 ? std::string(name) : "1";
}

double Contest::MostScore() const {
  // The keenest player without a purse ends at twice the last goal. Gems buy cash, too, and a hundred times
  // as many days of it would bring him a billion times as far.
  constexpr double AboveLastGoal = 1e12;
  constexpr double AboveBestRival = 1000;
  return IsOfCash ? AboveLastGoal * Goals.back()
                  : AboveBestRival * PointsPace::MostPointsADay * Duration / SecondsADay;
}

}  // namespace Server
