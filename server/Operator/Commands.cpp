#include "server/Operator/Commands.h"

#include <cstdio>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Timestamp.h"
#include "server/Tournaments/Tables.h"

namespace Server {
namespace {

using Kind = PlayerFiles::Kind;

void HideFromLeaderboards(Operator& by, const std::string& player) {
  by.leaderboards().Run("INSERT OR IGNORE INTO banned VALUES (?)", {player});
}

void Ban(Operator& by, Engine::Arguments& arguments) {
  by.Do("ban", arguments, [&](const std::string& player, const std::string& reason) {
    HideFromLeaderboards(by, player);
    by.players().Write(player, Kind::Ban, reason);
  });
}

void BanFromTournaments(Operator& by, Engine::Arguments& arguments) {
  by.Do("ban-tournaments", arguments,
        [&](const std::string& player, const std::string&) { HideFromLeaderboards(by, player); });
}

void Pardon(Operator& by, Engine::Arguments& arguments) {
  by.Do("pardon", arguments, [&](const std::string& player, const std::string&) {
    by.leaderboards().Run("DELETE FROM banned WHERE player = ?", {player});
    by.players().Remove(player, Kind::Ban);
  });
}

void PrintDeeds(Operator& by, Engine::Arguments& arguments) {
  arguments.ExpectEnd();
  for (const auto& deed :
       by.database().Read("SELECT done, deed, player, reason FROM deeds ORDER BY number")) {
    const std::chrono::duration<double> time(Engine::ParseNumber<double>(deed.at(0)).value_or(0));
    const Engine::Timestamp done(std::chrono::duration_cast<std::chrono::milliseconds>(time));
    std::printf("%s  %s %s: %s\n", Engine::TimestampText(done).c_str(), deed.at(1).c_str(),
                deed.at(2).c_str(), deed.at(3).c_str());
  }
}

constexpr Operator::Command AllCommands[] = {
    {"ban", "PLAYER --reason TEXT    refuses all his calls but the time, so that he plays alone", Ban},
    {"ban-tournaments", "PLAYER --reason TEXT    takes him off all leaderboards", BanFromTournaments},
    {"pardon", "PLAYER --reason TEXT    ends both kinds of ban", Pardon},
    {"deeds", "   lists what operators did", PrintDeeds},
};

}  // namespace

std::span<const Operator::Command> Operator::Commands() { return AllCommands; }

Operator::Operator(const std::filesystem::path& dataFolder)
    : _players(dataFolder / "Players"),
      _database(dataFolder / "Server.sqlite", Tables(_players)),
      _leaderboards(dataFolder / "Leaderboards.sqlite", LeaderboardTables(), Database::Outlives::Kills) {}

void Operator::Do(std::string_view deed, Engine::Arguments& arguments,
                  const std::function<void(const std::string&, const std::string&)>& work) {
  const auto reason = arguments.TakeText("--reason");
  const std::string player = arguments.TakeWord("player");
  arguments.ExpectEnd();
  if (!reason) throw std::invalid_argument("--reason is missing");
  _database.Open();
  if (_players.Read(player, Kind::Account).condition == PlayerFiles::Condition::Missing &&
      _players.Read(player, Kind::Save).condition == PlayerFiles::Condition::Missing) {
    throw std::invalid_argument("there is no player " + player);
  }
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  // The record first: a deed may be done twice, but none without one.
  _database.Run("INSERT INTO deeds VALUES (NULL, ?, ?, ?, ?)",
                {std::chrono::duration<double>(now).count(), deed, player, *reason});
  work(player, *reason);
}

}  // namespace Server
