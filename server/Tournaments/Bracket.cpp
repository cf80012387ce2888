#include "server/Tournaments/Bracket.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Core/ParseNumber.h"
#include "server/People/Strangers.h"
#include "server/Refusal.h"

namespace Server {
namespace {

// For a post that was on its way at the end.
constexpr double TimeToArrive = 60;
// For those who fetch their rewards late.
constexpr double TimeToKeep = 30 * SecondsADay;
// A bracket's seats are numbered from there on, and its rivals' from the middle.
constexpr double SeatNumbers = 1000;
constexpr double FirstRivalSeat = SeatNumbers / 2;
// Or a stranger with a hundred accounts would take a whole bracket.
constexpr double MostSeatsOfANetwork = 10;
// A score that comes again does so within a minute.
constexpr int ScoresToRemember = 30;

double FindSeat(Database& leaderboards, const Contest& contest, const Bracket::Newcomer& newcomer,
                double now) {
  const auto seats = leaderboards.Run(
      "SELECT seat FROM people, brackets WHERE player = ? AND id = seat / 1000 AND event = ? AND ends > ? "
      "ORDER BY seat DESC LIMIT 1",
      // He may begin one of his own once more.
      {newcomer.Player, newcomer.Event, contest.IsOfEachPlayer ? now : 0});
  return seats.empty() ? 0 : NumberIn(seats[0].at(0));
}

void RefuseImpossible(double score, const Contest& contest) {
  if (score < 0 || score > contest.MostScore()) throw Refusal(400, "nobody can have scored that");
}

void RemoveOld(Database& leaderboards, double now) {
  // No more at once, or whoever opens the next one would have to wait.
  for (const auto& old :
       leaderboards.Run("SELECT id FROM brackets WHERE ends < ? LIMIT 10", {now - TimeToKeep})) {
    const double seats = NumberIn(old.at(0)) * SeatNumbers;
    leaderboards.Run("DELETE FROM people WHERE seat BETWEEN ? AND ?", {seats, seats + SeatNumbers - 1});
    leaderboards.Run("DELETE FROM rivals WHERE seat BETWEEN ? AND ?", {seats, seats + SeatNumbers - 1});
    leaderboards.Run("DELETE FROM brackets WHERE id = ?", {NumberIn(old.at(0))});
  }
}

double Open(Database& leaderboards, const Contest& contest, const Bracket::Newcomer& newcomer, double start,
            double now) {
  RemoveOld(leaderboards, now);
  const auto ids = leaderboards.Run("INSERT INTO brackets VALUES (NULL, ?, ?, ?, ?, 0) RETURNING id",
                                    {newcomer.Event, newcomer.Tier, start, contest.BracketEnd(start)});
  const double id = NumberIn(ids.at(0).at(0));
  auto random = Engine::RandomGenerator::Unpredictable();
  Strangers strangers;
  // From the least talent up, since whoever is as good stands beside him and must not have his face.
  for (int step = 0; step < Bracket::Seats; step++) {
    // Not in that order, so that those who are left are still spread evenly when others have made room.
    const int seat = step * 73 % Bracket::Seats;
    const double talent = (step + random.Value()) / Bracket::Seats;
    const auto rival = strangers.Draw();
    leaderboards.Run("INSERT INTO rivals VALUES (?, ?, ?, ?)",
                     {id * SeatNumbers + FirstRivalSeat + seat, rival.Name, rival.Avatar, talent});
  }
  return id;
}

}  // namespace

Bracket Bracket::Join(Database& leaderboards, const Contest& contest, const Newcomer& newcomer, double now) {
  if (const double seat = FindSeat(leaderboards, contest, newcomer, now); seat > 0)
    return Load(leaderboards, contest, newcomer.Event, std::floor(seat / SeatNumbers), newcomer.Player);
  RefuseImpossible(newcomer.Score, contest);
  const double first = contest.IsOfEachPlayer ? now - contest.Duration : contest.Start;
  if (now < first || (!contest.IsOfEachPlayer && now > contest.End()))
    throw Refusal(403, "the event is not on");
  const double start = contest.BracketStart(std::clamp(now - newcomer.SecondsPlayed, first, now));
  // So there is one with free seats at most for each span of time and tier, but for crowds of one network.
  const auto open = leaderboards.Run(
      "SELECT id FROM brackets WHERE event = ? AND tier = ? AND opened = ? AND people < ? AND ? > (SELECT "
      "count(*) FROM people WHERE seat BETWEEN id * 1000 AND id * 1000 + 999 AND network = ?) LIMIT 1",
      {newcomer.Event, newcomer.Tier, start, static_cast<double>(Seats), MostSeatsOfANetwork,
       newcomer.Network});
  const double id =
      open.empty() ? Open(leaderboards, contest, newcomer, start, now) : NumberIn(open[0].at(0));
  const auto people =
      leaderboards.Run("UPDATE brackets SET people = people + 1 WHERE id = ? RETURNING people", {id});
  leaderboards.Run("INSERT INTO people VALUES (?, ?, ?, ?, ?, ?, '', nullif(?, ''))",
                   {id * SeatNumbers + NumberIn(people.at(0).at(0)), newcomer.Player, newcomer.Name,
                    newcomer.Avatar, Engine::ShortestText(newcomer.Score), now, newcomer.Network});
  // He takes the seat of a rival, of one with his name if there is any.
  leaderboards.Run(
      "DELETE FROM rivals WHERE seat = (SELECT seat FROM rivals WHERE seat BETWEEN ? AND ? ORDER BY name = ? "
      "DESC, seat DESC LIMIT 1)",
      {id * SeatNumbers, (id + 1) * SeatNumbers - 1, newcomer.Name});
  return Load(leaderboards, contest, newcomer.Event, id, newcomer.Player);
}

Bracket Bracket::Of(Database& leaderboards, const Contest& contest, std::string_view event,
                    std::string_view id, std::string_view player) {
  return Load(leaderboards, contest, event, Engine::ParseNumber<std::uint32_t>(id).value_or(0), player);
}

Bracket Bracket::Load(Database& leaderboards, const Contest& contest, std::string_view event, double id,
                      std::string_view player) {
  Bracket bracket(contest);
  bracket._id = id;
  // A server that has lost its data gives the old numbers to others.
  const auto rows =
      leaderboards.Read("SELECT tier, opened FROM brackets WHERE id = ? AND event = ?", {id, event});
  const double firstSeat = id * SeatNumbers;
  const double lastSeat = firstSeat + SeatNumbers - 1;
  for (auto& row :
       leaderboards.Read("SELECT seat, player, name, avatar, score, updated, lastScores, player IN "
                         "banned FROM people WHERE seat BETWEEN ? AND ?",
                         {firstSeat, lastSeat})) {
    if (row[1] == player) bracket._player = bracket._people.size();
    bracket._people.push_back({.Seat = NumberIn(row[0]),
                               .Player = std::move(row[1]),
                               .Name = std::move(row[2]),
                               .Avatar = std::move(row[3]),
                               .Score = NumberIn(row[4]),
                               .Updated = NumberIn(row[5]),
                               .LastScores = std::move(row[6]),
                               .IsBanned = row[7] == "1"});
  }
  if (rows.empty() || bracket._people.empty() || bracket.Player().Player != player)
    throw Refusal(404, "the player is not on this leaderboard");
  for (auto& row : leaderboards.Read("SELECT name, avatar, talent FROM rivals WHERE seat BETWEEN ? AND ?",
                                     {firstSeat, lastSeat}))
    bracket._rivals.push_back({std::move(row[0]), std::move(row[1]), NumberIn(row[2])});

  bracket._tier = std::clamp(NumberIn(rows[0][0]), 1.0, 20.0);
  bracket._start = NumberIn(rows[0][1]);
  return bracket;
}

bool Bracket::Person::Remember(std::string_view score) {
  const std::string name = std::string(score) + '\n';
  for (std::size_t at = 0; at < LastScores.size(); at = LastScores.find('\n', at) + 1) {
    if (LastScores.compare(at, name.size(), name) == 0) return false;
  }
  LastScores += name;
  if (std::ranges::count(LastScores, '\n') > ScoresToRemember) LastScores.erase(0, LastScores.find('\n') + 1);
  return true;
}

std::string Bracket::Id() const { return Engine::ShortestText(_id); }

double Bracket::ScoreOf(const Rival& rival, double now) const {
  const double end = _contest.IsOfEachPlayer ? _start + _contest.Duration : _contest.End();
  const double seconds = std::clamp(now, _start, std::max(_start, end)) - _start;
  return _contest.IsOfCash ? CashPace{_contest.Goals, _contest.Duration}.ScoreOf(rival, seconds)
                           : PointsPace{_tier}.ScoreOf(rival, seconds);
}

void Bracket::Post(Database& leaderboards, double score, std::string_view avatar, std::string_view name,
                   double now) {
  Person& player = _people[_player];
  RefuseImpossible(score, _contest);
  if (!_contest.IsOfCash) RefuseImpossible(player.Score + score, _contest);
  const double before = player.Score;
  if (_contest.IsOfCash) {
    // It comes as a whole, the last of it perhaps long after the end, when he comes home. Less than there was
    // is late, or from an older saved game; nothing is a new start.
    if (score > before || score == 0) player.Score = score;
  } else if (now <= _contest.BracketEnd(_start) + TimeToArrive && (name.empty() || player.Remember(name))) {
    player.Score += score;
  }
  if (player.Score == before && player.Avatar == avatar) return;

  player.Avatar = avatar;
  player.Updated = now;
  leaderboards.Run("UPDATE people SET avatar = ?, score = ?, updated = ?, lastScores = ? WHERE seat = ?",
                   {player.Avatar, Engine::ShortestText(player.Score), now, player.LastScores, player.Seat});
}

}  // namespace Server
