/*
 * Finds, opens and splits teams, with all lasting state in the database. Find copies the team's
 * row and the player's own into an object, and Join calls it twice: to see whether there is a team
 * already, and again once the newcomer has a seat. AddCandy changes only the object until Store
 * writes its whole values back, so two objects for one team must not overlap, or the later Store
 * undoes the earlier.
 */
#include "server/Pinatas/Team.h"

#include <algorithm>
#include <cmath>

#include "engine/Records/Json.h"
#include "server/Pinatas/Mates.h"
#include "server/Tournaments/Contest.h"

namespace Server {
namespace {

// Find looks back just as far, so a player can still see his last team until RemoveOld may delete
// it.
constexpr double TimeToKeep = 30 * SecondsADay;
// As many as no team has people: nobody else comes in.
constexpr double Closed = 1000;

void RemoveOld(Database& leaderboards, double now) {
  // No more at once, or whoever opens the next one would have to wait.
  for (const auto& old :
       leaderboards.Run("SELECT id FROM teams WHERE ends < ? LIMIT 10", {now - TimeToKeep})) {
    const double team = NumberIn(old.at(0));
    // Bats are tied to people, not to teams, so they go first, while teamPeople still tells who
    // belonged to this team.
    leaderboards.Run("DELETE FROM bats WHERE person IN (SELECT number FROM teamPeople WHERE team = ?)",
                     {team});
    // A mate's seat holds its team: team 7 owns the seats 700 to 799.
    for (const char* statement :
         {"DELETE FROM teamPeople WHERE team = ?", "DELETE FROM teamLog WHERE team = ?",
          "DELETE FROM mates WHERE seat BETWEEN ?1 * 100 AND ?1 * 100 + 99",
          "DELETE FROM teams WHERE id = ?"})
      leaderboards.Run(statement, {team});
  }
}

double Open(Database& leaderboards, std::string_view bash, double start, double end, double now, double taken,
            int mates) {
  const auto ids = leaderboards.Run("INSERT INTO teams VALUES (NULL, ?, ?, ?, ?, ?, 0, 0, ?) RETURNING id",
                                    {bash, start, end, now, taken, start});
  const double id = NumberIn(ids.at(0).at(0));
  Mates::Invent(leaderboards, id, mates, start);
  return id;
}

// Gives 0 when no running team fits. The fullest team with a friend comes first. Failing that, it
// is the newest one opened within a day that has at most three people, so a stranger in a team of
// ten leaves six places.
double FindFreeSeat(Database& leaderboards, const Bash& bash, const Team::Newcomer& newcomer, double now) {
  auto teams = leaderboards.Run(
      "SELECT id FROM teamPeople, teams WHERE id = team AND bash = ? AND taken < ? AND ends > ? AND player "
      "IN (SELECT value FROM json_each(?)) ORDER BY taken DESC LIMIT 1",
      {bash.Id, static_cast<double>(bash.Rules.TeamSize), now, Engine::Json::Write(newcomer.Friends)});
  if (teams.empty()) {
    // Strangers leave places for friends.
    teams = leaderboards.Run(
        "SELECT id FROM teams WHERE bash = ? AND taken < 4 AND taken < ? AND opened > ? AND ends > ? "
        "ORDER BY id DESC LIMIT 1",
        {bash.Id, static_cast<double>(bash.Rules.TeamSize), now - SecondsADay, now});
  }
  return teams.empty() ? 0 : NumberIn(teams[0].at(0));
}

}  // namespace

// The sum is made in double and cut afterwards: 2'147'483'000 and 1'000 give 2'147'483'647.
double SumOfCandy(double one, double other) {
  constexpr double Most = 2'147'483'647;
  return std::min(one + other, Most);
}

std::optional<Team> Team::Find(Database& leaderboards, const Bash& bash, std::string_view player,
                               double now) {
  const auto rows = leaderboards.Run(
      "SELECT id, starts, pool, stamp, nextTurn, number, player, name, avatar, candy, damage, filled, gilded "
      "FROM teamPeople, teams WHERE player = ? AND id = team AND bash = ? AND ends > ? ORDER BY team DESC "
      "LIMIT 1",
      {player, bash.Id, now - TimeToKeep});
  if (rows.empty()) return {};
  const auto& row = rows[0];
  Team team(leaderboards, bash, now);
  team._id = NumberIn(row[0]);
  team._start = bash.StartOf(NumberIn(row[1]));
  team._pool = NumberIn(row[2]);
  team._stamp = NumberIn(row[3]);
  team._nextTurn = NumberIn(row[4]);
  team._player = {{row[6], row[7], row[8], NumberIn(row[9])},
                  NumberIn(row[5]),
                  NumberIn(row[10]),
                  NumberIn(row[11]),
                  NumberIn(row[12])};
  // This has to follow the loading of all fields, because LetMatesPlay ends in Store, which would
  // otherwise write zeros over the player's row.
  if (now >= team._nextTurn) team.LetMatesPlay();
  return team;
}

Team Team::Join(Database& leaderboards, const Bash& bash, const Newcomer& newcomer, double now) {
  // Where each begins at a time of his own, he may do so once more.
  if (auto team = Find(leaderboards, bash, newcomer.Id, now);
      team && (!bash.IsOfEachPlayer || now <= team->End()))
    return std::move(*team);
  if (!bash.IsOn(now)) throw TeamRefusal(TeamRefusal::NotLive, "the side gig is not on");
  RemoveOld(leaderboards, now);
  const bool isBanned = !leaderboards.Run("SELECT 1 FROM banned WHERE player = ?", {newcomer.Id}).empty();
  double id = isBanned ? 0 : FindFreeSeat(leaderboards, bash, newcomer, now);
  // With one mate fewer than the team size, the first person fills the team exactly. A banned
  // player gets a closed team of his own.
  if (id == 0)
    id = Open(leaderboards, bash.Id, bash.StartOf(now), bash.EndOf(now), now, isBanned ? Closed : 0,
              bash.Rules.TeamSize - 1);
  leaderboards.Run("INSERT INTO teamPeople VALUES (NULL, ?, ?, ?, ?, 0, 0, 0, 0)",
                   {id, newcomer.Id, newcomer.Name, newcomer.Avatar});
  leaderboards.Run("UPDATE teams SET taken = taken + 1 WHERE id = ?", {id});
  // This second Find also plays the turns that are due, before a mate may have to go. With a size
  // of 10, the second person makes 11 members, so one mate is sent home.
  Team team = Find(leaderboards, bash, newcomer.Id, now).value();
  // Once he has played his turns, whose candy stays.
  if (std::ssize(team.Members()) > bash.Rules.TeamSize)
    Mates::SendOneHome(leaderboards, id, bash.Rules.TeamSize);
  team.Store();
  return team;
}

void Team::PartFromOthers(Database& leaderboards, std::string_view player) {
  leaderboards.Together([&] {
    for (const auto& row : leaderboards.Run(
             "SELECT id, number, bash, starts, ends, opened, stamp, candy, (SELECT count(*) FROM teamPeople "
             "WHERE team = id) + (SELECT count(*) FROM mates WHERE seat BETWEEN id * 100 AND id * 100 + 99) "
             "FROM teamPeople, teams "
             "WHERE player = ? AND id = team AND taken < ?",
             {player, Closed})) {
      const double old = NumberIn(row[0]);
      // Everybody else around him is replaced by a mate: 3 people and 7 mates make 10, so 9 are
      // invented.
      const double own = Open(leaderboards, row[2], NumberIn(row[3]), NumberIn(row[4]), NumberIn(row[5]),
                              Closed, static_cast<int>(NumberIn(row[8])) - 1);
      // The stamp goes on from the old team's, so that it keeps growing for him, and the pool
      // begins with what he gathered himself.
      leaderboards.Run("UPDATE teams SET stamp = ?, pool = ? WHERE id = ?",
                       {NumberIn(row[6]) + 1, NumberIn(row[7]), own});
      // The row moves with its number, so his candy and the bats tied to that number stay his.
      leaderboards.Run("UPDATE teamPeople SET team = ? WHERE number = ?", {own, NumberIn(row[1])});
      leaderboards.Run("DELETE FROM teamLog WHERE team = ? AND player = ?", {old, player});
      leaderboards.Run("UPDATE teams SET stamp = stamp + 1, taken = taken - 1 WHERE id = ?", {old});
    }
  });
}

// The best is sought among people alone, as teamPeople holds no mates. Without the Store, the next
// Find would see the same turns due again.
void Team::LetMatesPlay() {
  const auto best = _database->Run("SELECT max(candy) FROM teamPeople WHERE team = ?", {_id});
  const Mates::Gain gain = Mates::TakeTurns(*this, NumberIn(best.at(0).at(0)));
  _pool = SumOfCandy(_pool, gain.Candy);
  _nextTurn = gain.NextTurn;
  Store();
}

std::vector<TeamMember> Team::Members() const {
  std::vector<TeamMember> members;
  for (auto& row : _database->Run("SELECT player, name, avatar, candy FROM teamPeople WHERE team = ?", {_id}))
    members.push_back({std::move(row[0]), std::move(row[1]), std::move(row[2]), NumberIn(row[3])});
  std::ranges::move(Mates::Of(*_database, _id), std::back_inserter(members));
  // The sort is stable, so at equal candy people stand before mates, having been added first.
  std::ranges::stable_sort(members, std::greater(), &TeamMember::Candy);
  return members;
}

void Team::AddCandy(double amount) {
  _pool = SumOfCandy(_pool, amount);
  _player.Candy = SumOfCandy(_player.Candy, amount);
}

void Team::Store() {
  // The stamp is the time in milliseconds, yet at least one more than before: at 12.3456 it
  // becomes 12345, and a second Store at that moment gives 12346.
  _stamp = std::max(_stamp + 1, std::floor(_now * 1000));
  _database->Run("UPDATE teams SET pool = ?, stamp = ?, nextTurn = ? WHERE id = ?",
                 {_pool, _stamp, _nextTurn, _id});
  _database->Run("UPDATE teamPeople SET candy = ?, damage = ?, filled = ?, gilded = ? WHERE number = ?",
                 {_player.Candy, _player.Damage, _player.Filled, _player.Gilded, _player.Number});
}

}  // namespace Server
