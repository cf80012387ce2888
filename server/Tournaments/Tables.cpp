#include "server/Tournaments/Tables.h"

#include <array>

#include "server/People/Strangers.h"

namespace Server {
namespace {

// Several of a bracket once had one name, or that of a player.
void NameRivalsApart(SqliteConnection& database) {
  std::string bracket;
  Strangers strangers;
  for (const auto& row : database.Run(
           "SELECT seat / 1000, seat, name FROM people UNION ALL SELECT seat / 1000, seat, name FROM rivals "
           "ORDER BY seat")) {
    if (row[0] != bracket) strangers = Strangers();
    bracket = row[0];
    if (strangers.Reserve(row[2])) continue;
    // Players stay who they are.
    const auto rival = strangers.Draw();
    database.Run("UPDATE rivals SET name = ?, avatar = ? WHERE seat = ?",
                 std::array<SqliteConnection::Value, 3>{rival.Name, rival.Avatar, NumberIn(row[1])});
  }
}

}  // namespace

std::vector<Database::Migration> LeaderboardTables() {
  return {
      [](SqliteConnection& database) {
        for (const char* statement : {
                 "CREATE TABLE brackets (id INTEGER PRIMARY KEY, event TEXT, tier TEXT, opened REAL, ends "
                 "REAL, "
                 "people REAL, markTime REAL, markScore REAL, startScore REAL, growth REAL, pace REAL)",
                 "CREATE INDEX bracketsByEvent ON brackets (event, tier, opened)",
                 // A seat's number begins with that of its bracket, so that a bracket's rows lie side by
                 // side. A score is text, which keeps every digit.
                 "CREATE TABLE people (seat INTEGER PRIMARY KEY, player TEXT, name TEXT, avatar TEXT, score "
                 "TEXT, updated REAL, lastScores TEXT)",
                 "CREATE INDEX peopleByPlayer ON people (player)",
                 "CREATE TABLE banned (player TEXT PRIMARY KEY)",
                 // Nobody plays these. They fill a bracket while it lacks people.
                 "CREATE TABLE rivals (seat INTEGER PRIMARY KEY, name TEXT, avatar TEXT, talent REAL)",
             }) {
          database.Run(statement);
        }
      },
      // Rivals once took their pace from the best player.
      [](SqliteConnection& database) {
        for (const char* column : {"markTime", "markScore", "startScore", "growth", "pace"})
          database.Run(std::string("ALTER TABLE brackets DROP COLUMN ") + column);
      },
      [](SqliteConnection& database) { database.Run("ALTER TABLE people ADD COLUMN network TEXT"); },
      [](SqliteConnection& database) {
        for (
            const char* statement : {
                // "taken" are the seats that nobody else may have, and "stamp" the version of it all.
                "CREATE TABLE teams (id INTEGER PRIMARY KEY, bash TEXT, starts REAL, ends REAL, opened REAL, "
                "taken INTEGER, pool INTEGER, stamp INTEGER, nextTurn REAL)",
                "CREATE INDEX teamsForStrangers ON teams (bash) WHERE taken < 4",
                "CREATE INDEX teamsByEnd ON teams (ends)",
                "CREATE TABLE teamPeople (number INTEGER PRIMARY KEY, team INTEGER, player TEXT, name TEXT, "
                "avatar TEXT, candy INTEGER, damage INTEGER, filled REAL, gilded REAL)",
                "CREATE INDEX teamPeopleByPlayer ON teamPeople (player)",
                "CREATE INDEX teamPeopleByTeam ON teamPeople (team)",
                // Nobody plays these. A seat's number begins with that of its team.
                "CREATE TABLE mates (seat INTEGER PRIMARY KEY, name TEXT, avatar TEXT, candy INTEGER, bursts "
                "INTEGER, nextTurn REAL)",
                // A bat without a hit has the grade -1. "request" and "upgrade" are the calls that brought
                // it.
                "CREATE TABLE bats (number INTEGER PRIMARY KEY, person INTEGER, level INTEGER, candy TEXT, "
                "issued REAL, request TEXT, upgrade TEXT, grade INTEGER, points INTEGER, pinata TEXT)",
                "CREATE INDEX batsByPerson ON bats (person)",
                "CREATE TABLE teamLog (number INTEGER PRIMARY KEY, team INTEGER, player TEXT, name TEXT, "
                "avatar TEXT, time REAL, candy INTEGER, session TEXT, pinata TEXT, slots INTEGER, grabCandy "
                "INTEGER, grabCap INTEGER, grabs INTEGER, grabbers TEXT)",
                "CREATE INDEX teamLogByTeam ON teamLog (team)",
                "CREATE INDEX teamLogBySession ON teamLog (team, session)",
            }) {
          database.Run(statement);
        }
      },
      NameRivalsApart};
}

}  // namespace Server
