/*
 * Adds up time as parts of rounds, hands out the whole ones and keeps the rest.
 */
#include "game/Gameplay/Rooms/Cadence.h"

#include <algorithm>
#include <cmath>

namespace Tovra {
namespace {

double RoundsIn(double seconds, double roundsPerSecond) {
  const double rounds = seconds * roundsPerSecond;
  // An infinite or undefined product would spoil the sum for good, so it counts as 0.
  return std::isfinite(rounds) && rounds > 0 ? rounds : 0;
}

}  // namespace

double Cadence::Advance(double seconds, double roundsPerSecond, double leastGap) {
  _rounds += RoundsIn(seconds, roundsPerSecond);
  _sinceBatch += seconds;
  if (_rounds < 1 || _sinceBatch < leastGap) return 0;
  const double due = std::floor(_rounds);
  // Of 2.75 rounds, 2 are handed out and 0.75 stays.
  _rounds -= due;
  _sinceBatch = 0;
  return due;
}

void Cadence::Wait(double seconds, double roundsPerSecond) {
  _rounds = std::min(_rounds + RoundsIn(seconds, roundsPerSecond), 1.0);
  _sinceBatch += seconds;
}

}  // namespace Tovra
