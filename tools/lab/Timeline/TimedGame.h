#pragma once

#include <string_view>

#include "game/Forward.h"
#include "game/Managers/Time/Timestep.h"
#include "tools/lab/Timeline/Schedule.h"

namespace Bench {
class Sandbox;
}

namespace Tools::Lab {

// A new game whose time passes on demand. It throws as soon as a balance or a rate is unsound.
class TimedGame {
 public:
  explicit TimedGame(Bench::Sandbox& rules);

  const Moment& Now() const { return _now; }
  double SecondsLeft() const { return _visit.End - _now.Seconds; }
  double SecondsToNextVisit() const { return _visit.NextStart - _now.Seconds; }
  // Since the last travel, or the visit's start.
  double SecondsHere() const { return _now.Seconds - _arrival; }
  Tovra::GrowLocationState& Here() const;

  // The time up to its start passes with the game closed.
  void Begin(const Visit& visit);
  void Spend(double seconds);
  void TravelTo(std::string_view locationId);
  // The travel that follows a renovation.
  void Reenter(std::string_view locationId);

 private:
  void Pass(double seconds, Tovra::TimestepReason reason);
  void Arrive(std::string_view locationId);
  void ExpectSoundNumbers() const;

  Bench::Sandbox& _rules;
  Visit _visit;
  Moment _now;
  double _arrival = 0;
};

}  // namespace Tools::Lab
