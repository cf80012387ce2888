#include "server/Data/Tables.h"

#include <map>

#include "engine/Core/Log.h"
#include "engine/Records/Json.h"
#include "server/Data/Salvage.h"
#include "server/Data/StoredGame.h"
#include "server/Refusal.h"

namespace Server {
namespace {

using Kind = PlayerFiles::Kind;
using Row = SqliteConnection::Row;

Database::Migration Statements(std::vector<const char*> statements) {
  return [statements = std::move(statements)](SqliteConnection& database) {
    for (const char* statement : statements) database.Run(statement);
  };
}

// A page that was wiped may hide at the end of a text, where SQLite does not notice it.
bool IsWhole(const std::string& state) {
  try {
    StoredGame::Parse(state);
    return true;
  } catch (const Refusal&) {
    return true;
  } catch (const Engine::Json::Error&) {
    return false;
  }
}

std::optional<std::string> FindState(SqliteConnection& database, const std::string& number) {
  try {
    const std::vector<Row> rows = database.Run("SELECT state FROM saves WHERE rowid = " + number);
    if (!rows.empty() && IsWhole(rows[0].at(0))) return rows[0].at(0);
  } catch (const SqliteConnection::Damage&) {
  }
  return {};
}

void MoveSavesToFiles(SqliteConnection& database, const PlayerFiles& players) {
  // The table and its index both know all players, and lie on different pages.
  std::map<std::string, std::string> numbers;
  for (const char* order : {"player", "rowid"}) {
    Salvage::Visit(database, "SELECT player, rowid FROM saves", order,
                   [&](const Row& row) { numbers[row.at(0)] = row.at(1); });
  }
  int lost = 0;
  for (const auto& [player, number] : numbers) {
    // An earlier attempt may have come this far.
    if (players.Read(player, Kind::Save).IsWhole()) continue;
    if (const auto state = FindState(database, number)) {
      players.Write(player, Kind::Save, *state);
    } else {
      players.WriteLost(player, Kind::Save);
      lost++;
    }
  }
  if (lost > 0) {
    Engine::Log::Write(
        Engine::Log::Level::Error,
        std::to_string(lost) + " of " + std::to_string(numbers.size()) + " saved games could not be read");
  }
}

}  // namespace

std::vector<Database::Migration> Tables(const PlayerFiles& players) {
  return {
      Statements({
          "CREATE TABLE IF NOT EXISTS accounts ("
          "player TEXT PRIMARY KEY, platform TEXT, app_version TEXT, created REAL, seen REAL)",
          "CREATE TABLE IF NOT EXISTS saves (player TEXT PRIMARY KEY, state TEXT NOT NULL, saved REAL)",
          "CREATE TABLE IF NOT EXISTS exceptions (number INTEGER PRIMARY KEY, player TEXT, id TEXT, "
          "message TEXT, source TEXT, data TEXT, reported REAL)",
      }),
      [&players](SqliteConnection& database) {
        MoveSavesToFiles(database, players);
        database.Run("DROP TABLE saves");
        database.Run("DROP TABLE accounts");
      },
      Statements({
          "CREATE TABLE replies (number INTEGER PRIMARY KEY, player TEXT, path TEXT, request TEXT, data "
          "TEXT, "
          "UNIQUE (player, path, request))",
          "CREATE TABLE deeds (number INTEGER PRIMARY KEY, done REAL, deed TEXT, player TEXT, reason TEXT)",
      }),
  };
}

}  // namespace Server
