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

// Nothing for one that is damaged. Throws a Refusal for what is no saved game.
std::optional<std::string> FindState(SqliteConnection& database, const std::string& number) {
  try {
    const std::vector<Row> rows = database.Run("SELECT state FROM saves WHERE rowid = " + number);
    if (rows.empty()) return {};
    // A page that was wiped may hide at the end of the text, where SQLite does not notice it.
    StoredGame::Parse(rows[0].at(0));
    return rows[0].at(0);
  } catch (const SqliteConnection::Damage&) {
  } catch (const Engine::Json::Error&) {
  }
  return {};
}

// False when there was one that cannot be read.
bool MoveSave(SqliteConnection& database, const PlayerFiles& players, const std::string& player,
              const std::string& number) {
  // An earlier attempt may have come this far.
  if (players.Read(player, Kind::Save).IsWhole()) return true;
  try {
    const auto state = FindState(database, number);
    state ? players.Write(player, Kind::Save, *state) : players.WriteLost(player, Kind::Save);
    return state.has_value();
  } catch (const Refusal&) {
    return true;
  }
}

void MoveSavesToFiles(SqliteConnection& database, const PlayerFiles& players) {
  // The table and its index both know all players, and lie on different pages.
  std::map<std::string, std::string> numbers;
  for (const char* order : {"player", "rowid"}) {
    Salvage::Visit(database, "SELECT player, rowid FROM saves", order,
                   [&](const Row& row) { numbers[row.at(0)] = row.at(1); });
  }
  int lost = 0;
  for (const auto& [player, number] : numbers) lost += !MoveSave(database, players, player, number);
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
      Statements({
          "ALTER TABLE exceptions ADD COLUMN network TEXT",
          // Where it is not known, each player counts for himself.
          "UPDATE exceptions SET network = player",
      }),
      Statements({
          "CREATE TABLE people (player TEXT PRIMARY KEY, met REAL, code TEXT UNIQUE COLLATE NOCASE, name "
          "TEXT, "
          "avatar TEXT, location TEXT, profile TEXT, saved REAL, referrer TEXT)",
          // Two rows a friendship.
          "CREATE TABLE friendships (number INTEGER PRIMARY KEY, whose TEXT, friend TEXT, UNIQUE (whose, "
          "friend))",
          // Without a player it is for all, and without an end for those who were there.
          "CREATE TABLE links (number INTEGER PRIMARY KEY AUTOINCREMENT, player TEXT, link TEXT, ends REAL)",
          "CREATE INDEX linksByPlayer ON links (player, number)",
          "CREATE TABLE coupons (code TEXT PRIMARY KEY COLLATE NOCASE, rewards TEXT, uses REAL, ends REAL)",
          "CREATE TABLE couponClaims (number INTEGER PRIMARY KEY, code TEXT COLLATE NOCASE, player TEXT, "
          "UNIQUE "
          "(code, player))",
      }),
      Statements({
          "CREATE TABLE playtests (number INTEGER PRIMARY KEY, player TEXT, balance TEXT, began REAL, sheet "
          "TEXT UNIQUE)",
          "CREATE TABLE playtestRows (number INTEGER PRIMARY KEY, playtest INTEGER, row TEXT)",
          "CREATE INDEX rowsByPlaytest ON playtestRows (playtest, number)",
      }),
      Statements({"ALTER TABLE couponClaims ADD COLUMN network TEXT"}),
      Statements({
          // From where the friend came, for those who came by themselves.
          "ALTER TABLE friendships ADD COLUMN network TEXT",
          "CREATE TABLE removals (number INTEGER PRIMARY KEY, whose TEXT, friend TEXT, network TEXT, UNIQUE "
          "(whose, friend))",
      }),
  };
}

}  // namespace Server
