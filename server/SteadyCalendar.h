#pragma once

#include <atomic>

#include "server/GameServer.h"

namespace Server {

// A calendar for as long as it keeps step with the time that passes. The players' clocks never move back, so
// a server that taught them a wrong date for a moment would spoil their games for good.
class SteadyCalendar {
 public:
  using Stopwatch = std::function<std::chrono::milliseconds()>;

  // The stopwatch runs on, whatever the calendar says, also while the machine sleeps.
  explicit SteadyCalendar(GameServer::Calendar calendar, Stopwatch stopwatch = SinceTheMachineStarted);

  // Throws a Refusal while it has jumped, and says so on the error stream once.
  Engine::Timestamp Now();

 private:
  static std::chrono::milliseconds SinceTheMachineStarted();

  const GameServer::Calendar _calendar;
  const Stopwatch _stopwatch;
  // What the calendar said when the stopwatch began.
  const Engine::Timestamp _start;
  std::atomic<bool> _hasJumped = false;
};

}  // namespace Server
