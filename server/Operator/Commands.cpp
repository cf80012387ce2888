#include "server/Operator/Commands.h"

#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Timestamp.h"

namespace Server::Operator {
namespace {

using Engine::Arguments;
using Kind = PlayerFiles::Kind;

// Takes the player and the reason from the command line, does the deed and notes it.
std::string Do(std::string_view deed, DataFolder& data, Arguments& arguments,
               const std::function<void(const std::string& player, const std::string& reason)>& work) {
  const auto reason = arguments.TakeText("--reason");
  const std::string player = arguments.TakeWord("player");
  arguments.ExpectEnd();
  if (!reason) throw std::invalid_argument("--reason is missing");
  data.Main.Open();
  if (data.Players.Read(player, Kind::Account).condition == PlayerFiles::Condition::Missing &&
      data.Players.Read(player, Kind::Save).condition == PlayerFiles::Condition::Missing) {
    throw std::invalid_argument("there is no player " + player);
  }
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  // The record first: a deed may be done twice, but none without one.
  data.Main.Run("INSERT INTO deeds VALUES (NULL, ?, ?, ?, ?)",
                {std::chrono::duration<double>(now).count(), deed, player, *reason});
  work(player, *reason);
  return "";
}

void HideFromLeaderboards(DataFolder& data, const std::string& player) {
  data.Leaderboards.Run("INSERT OR IGNORE INTO banned VALUES (?)", {player});
}

std::string Ban(DataFolder& data, Arguments& arguments) {
  return Do("ban", data, arguments, [&](const std::string& player, const std::string& reason) {
    HideFromLeaderboards(data, player);
    data.Players.Write(player, Kind::Ban, reason);
  });
}

std::string BanFromTournaments(DataFolder& data, Arguments& arguments) {
  return Do("ban-tournaments", data, arguments,
            [&](const std::string& player, const std::string&) { HideFromLeaderboards(data, player); });
}

std::string Pardon(DataFolder& data, Arguments& arguments) {
  return Do("pardon", data, arguments, [&](const std::string& player, const std::string&) {
    data.Leaderboards.Run("DELETE FROM banned WHERE player = ?", {player});
    data.Players.Remove(player, Kind::Ban);
  });
}

std::string ListDeeds(DataFolder& data, Arguments& arguments) {
  arguments.ExpectEnd();
  std::string list;
  for (const auto& deed : data.Main.Read("SELECT done, deed, player, reason FROM deeds ORDER BY number")) {
    const std::chrono::duration<double> time(Engine::ParseNumber<double>(deed.at(0)).value_or(0));
    const Engine::Timestamp done(std::chrono::duration_cast<std::chrono::milliseconds>(time));
    list += Engine::TimestampText(done) + "  " + deed.at(1) + ' ' + deed.at(2) + ": " + deed.at(3) + '\n';
  }
  return list;
}

constexpr Command AllCommands[] = {
    {"ban", "PLAYER --reason TEXT    refuses all his calls but the time, so that he plays alone", Ban},
    {"ban-tournaments", "PLAYER --reason TEXT    takes him off all leaderboards", BanFromTournaments},
    {"pardon", "PLAYER --reason TEXT    ends both kinds of ban", Pardon},
    {"deeds", "   lists what operators did", ListDeeds},
};

}  // namespace

std::span<const Command> Commands() { return AllCommands; }

std::string CarryOut(DataFolder& data, Arguments arguments) {
  const std::string name = arguments.TakeWord("command");
  const auto* command = std::ranges::find(AllCommands, name, &Command::Name);
  if (command == std::end(AllCommands))
    throw std::invalid_argument("there is no command " + name + "; --help lists them");
  return command->Run(data, arguments);
}

}  // namespace Server::Operator
