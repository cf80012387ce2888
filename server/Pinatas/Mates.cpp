/*
 * Plays the team mates whom the server makes up. Invent seats them, and TakeTurns later catches up
 * on the turns that have come due, in the order of their times, as if each had been played at its
 * own moment. What a mate has by then follows from CandyOf, and hits, bursts and grabs go into the
 * team's log. Between calls, the mates live in their table.
 */
#include "server/Pinatas/Mates.h"

#include <algorithm>
#include <cmath>

#include "server/People/Strangers.h"
#include "server/Pinatas/TeamLog.h"

namespace Server::Mates {
namespace {

constexpr double SecondsAnHour = 3600;
constexpr double TimeBetweenTurns = 4 * SecondsAnHour;
// The first turn of each comes so much later than that of the seat before.
constexpr double TimeBetweenSeats = 27 * 60;
// A mate's number begins with that of his team.
constexpr double SeatNumbers = 100;
// Of a burst, so many places are left for people.
constexpr int SlotsForPeople = 2;
// Later than any real time: no more turns will come.
constexpr double Never = 1e15;

// Number is the key in the table, Seat the place within the team: 703 is seat 3 of team 7.
struct Mate : TeamMember {
  double Number = 0;
  int Seat = 0;
  int Bursts = 0;
  double NextTurn = 0;
};

// Team 7 has the numbers 700 to 799, so a team can have no more than 99 mates, counted from 1.
// Grab knows mates by the "mate-" put before their number here.
std::vector<Mate> Load(Database& leaderboards, double team) {
  std::vector<Mate> mates;
  for (auto& row : leaderboards.Run(
           "SELECT seat, name, avatar, candy, bursts, nextTurn FROM mates WHERE seat BETWEEN ? AND ?",
           {team * SeatNumbers, (team + 1) * SeatNumbers - 1})) {
    const double number = NumberIn(row[0]);
    mates.push_back({{"mate-" + row[0], std::move(row[1]), std::move(row[2]), NumberIn(row[3])},
                     number,
                     static_cast<int>(number - team * SeatNumbers),
                     static_cast<int>(NumberIn(row[4])),
                     NumberIn(row[5])});
  }
  return mates;
}

// What somebody has had who has burst so many.
double CandyOfBursts(const Bash& bash, int bursts) {
  double candy = 0;
  for (int burst = 0; burst < bursts; burst++) {
    // After the last pinata comes the first again. There must be at least one, or the remainder
    // divides by zero.
    const Pinata& pinata = bash.Pinatas[burst % bash.Pinatas.size()];
    candy += pinata.HitPoints + pinata.Candy;
  }
  return candy;
}

// Reckons with the time of the turn, not the present one, so a turn caught up on late is logged at
// its proper time. A mate never loses candy: if the new sum is not higher, nothing is logged.
double Play(Mate& mate, const Team& team, TeamLog& log, double best) {
  const Bash& bash = team.bash();
  const double candy =
      std::floor(CandyOf(mate.Seat, bash.Rules.TeamSize, mate.NextTurn - team.Start(), bash.Duration, best));
  const double gain = std::max(0.0, candy - mate.Candy);
  if (gain == 0) return 0;
  mate.Candy += gain;
  log.AddHit(mate, std::to_string(static_cast<std::int64_t>(mate.NextTurn)), gain, mate.NextTurn);
  // Bursts is both the number done and the index of the next. If each pinata is worth 120 in all,
  // a mate with 250 has burst two, as a third needs 360.
  for (; CandyOfBursts(bash, mate.Bursts + 1) <= mate.Candy; mate.Bursts++)
    log.AddBurst(mate, bash.Pinatas[mate.Bursts % bash.Pinatas.size()], mate.NextTurn);
  return gain;
}

void Grab(const Mate& mate, TeamLog::Row& burst, TeamLog& log) {
  const auto byMates = std::ranges::count_if(
      burst.Grabbers, [](const auto& grabber) { return grabber.first.starts_with("mate-"); });
  // With 5 slots, mates stop at 3, and none grabs twice from the same burst.
  if (burst.Grabs >= burst.Slots || byMates >= burst.Slots - SlotsForPeople ||
      burst.Grabbers.Contains(mate.Id))
    return;
  log.AddGrab(burst, mate.Id);
}

}  // namespace

double CandyOf(int seat, int teamSize, double secondsPlayed, double duration, double best) {
  constexpr double Most = 1200;
  constexpr double BeforeTheFinish = 840;
  constexpr double Finish = 10 * SecondsAnHour;
  // At least 1, so that a duration of ten hours or less does not divide by zero or less.
  const double rest = std::max(1.0, duration - Finish);
  // Rises evenly to 840, then faster to 1200 in the last ten hours. Of 72 hours, 31 give 420 and
  // 67 give 1020.
  const double limit = secondsPlayed < rest
                           ? BeforeTheFinish * secondsPlayed / rest
                           : std::lerp(BeforeTheFinish, Most, std::min(1.0, (secondsPlayed - rest) / Finish));
  // Grows with the seat: in a team of 10, a third for seat 1 and about 0.87 for seat 9. With a
  // best of 300, seat 1 gets no more than 100. The team size must be above 1.
  const double talent = 0.3 + 0.6 * (seat - 0.5) / (teamSize - 1);
  return talent * std::min(limit, best);
}

// Seat 1 has its first turn 27 minutes after the start, seat 2 after 54. Names differ within one
// call, as it has its own Strangers.
void Invent(Database& leaderboards, double team, int count, double start) {
  Strangers strangers;
  for (int seat = 1; seat <= count; seat++) {
    const auto mate = strangers.Draw();
    leaderboards.Run("INSERT INTO mates VALUES (?, ?, ?, 0, 0, ?)",
                     {team * SeatNumbers + seat, mate.Name, mate.Avatar, start + seat * TimeBetweenSeats});
  }
}

std::vector<TeamMember> Of(Database& leaderboards, double team) {
  const std::vector<Mate> mates = Load(leaderboards, team);
  // Copies only the TeamMember part of each mate.
  return {mates.begin(), mates.end()};
}

void SendOneHome(Database& leaderboards, double team, int teamSize) {
  // The seat nearest the middle goes first: of 10 it is 5, then 6, which wins the tie with 4 by
  // its higher number. The weakest and the strongest stay longest.
  leaderboards.Run(
      "DELETE FROM mates WHERE seat = (SELECT seat FROM mates WHERE seat BETWEEN ?1 AND ?1 + 99 ORDER BY "
      "abs(2 * (seat - ?1) - ?2), seat DESC LIMIT 1)",
      {team * SeatNumbers, static_cast<double>(teamSize)});
}

// The candy gained goes back in Gain, as this does not call AddCandy on the team. Five hours after
// the start, seat 1 has had turns at 0:27 and 4:27 and waits for 8:27.
Gain TakeTurns(Team& team, double best) {
  std::vector<Mate> mates = Load(team.database(), team.Id());
  if (mates.empty()) return {0, Never};
  TeamLog log(team);
  // People have done nothing since, or these turns would have been taken before it.
  auto burst = log.NewestOfPeople();
  const double until = std::min(team.Now(), team.End());
  Gain gain;
  while (true) {
    // Always the earliest turn of all, so the log is filled in order of time even if several turns
    // of each mate are due.
    Mate& next = *std::ranges::min_element(mates, {}, &Mate::NextTurn);
    gain.NextTurn = next.NextTurn;
    if (next.NextTurn > until) break;
    gain.Candy += Play(next, team, log, best);
    if (burst) Grab(next, *burst, log);
    // Moves on even after a turn without gain, or the loop would pick the same one for ever.
    next.NextTurn += TimeBetweenTurns;
  }
  if (gain.NextTurn > team.End()) gain.NextTurn = Never;
  for (const Mate& mate : mates) {
    team.database().Run("UPDATE mates SET candy = ?, bursts = ?, nextTurn = ? WHERE seat = ?",
                        {mate.Candy, static_cast<double>(mate.Bursts), mate.NextTurn, mate.Number});
  }
  return gain;
}

}  // namespace Server::Mates
