#include "server/Tournaments/Tables.h"

namespace Server {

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
      [](SqliteConnection& database) { database.Run("ALTER TABLE people ADD COLUMN network TEXT"); }};
}

}  // namespace Server
