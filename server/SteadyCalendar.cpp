/*
 * Passes a calendar's time on only while it agrees with a stopwatch: Now throws a 503 Refusal as
 * long as the two are more than an hour further apart or closer together than at the start.
 */
#include "server/SteadyCalendar.h"

#include <ctime>

#include "engine/Core/Log.h"

namespace Server {
namespace {

// More than clocks drift apart in years, and than anybody loses by it.
constexpr std::chrono::hours MostAhead{1};

}  // namespace

// The calendar is taken as right at the start: 12:00 with 2 hours on the stopwatch gives 10:00,
// and 15:00 at 3 hours is then 2 hours off.
SteadyCalendar::SteadyCalendar(GameServer::Calendar calendar, Stopwatch stopwatch)
    : _calendar(std::move(calendar)), _stopwatch(std::move(stopwatch)), _start(_calendar() - _stopwatch()) {}

Engine::Timestamp SteadyCalendar::Now() {
  const Engine::Timestamp now = _calendar();
  const bool hasJumped = std::chrono::abs(now - _start - _stopwatch()) > MostAhead;
  // The exchange lets only one thread report each change.
  if (_hasJumped.exchange(hasJumped) != hasJumped) {
    Engine::Log::Write(Engine::Log::Level::Error,
                       hasJumped ? "this machine's clock has jumped to " + Engine::TimestampText(now) +
                                       ". Players are refused until it is right again; if it is right now, "
                                       "start the server anew"
                                 : "this machine's clock is right again");
  }
  if (hasJumped) throw Refusal(503, "the server's clock is wrong");
  return now;
}

std::chrono::milliseconds SteadyCalendar::SinceTheMachineStarted() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::seconds(time.tv_sec) +
                                                               std::chrono::nanoseconds(time.tv_nsec));
}

}  // namespace Server
