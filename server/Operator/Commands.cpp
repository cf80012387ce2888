#include "server/Operator/Commands.h"

#include <algorithm>

#include "server/Data/StoredGame.h"
#include "server/Operator/Deeds.h"
#include "server/Operator/Post.h"
#include "server/Pinatas/Team.h"
#include "server/Playtests.h"

namespace Server::Operator {
namespace {

using Engine::Arguments;
using Kind = PlayerFiles::Kind;

// Takes the player and the reason from the command line, does the deed and notes it.
std::string Do(std::string_view deed, DataFolder& data, Arguments& arguments,
               const std::function<void(const std::string& player, const std::string& reason)>& work) {
  const std::string reason = TakeReason(arguments);
  const std::string player = FindPlayer(data, arguments.TakeWord("player"));
  arguments.ExpectEnd();
  Note(data, deed, player, reason);
  work(player, reason);
  return "";
}

void HideFromLeaderboards(DataFolder& data, const std::string& player) {
  data.Leaderboards.Run("INSERT OR IGNORE INTO banned VALUES (?)", {player});
  Team::PartFromOthers(data.Leaderboards, player);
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

// For a player whose device is gone, with all that would prove who he is. His game proves it, once the new
// device has loaded it.
std::string Restore(DataFolder& data, Arguments& arguments) {
  const std::string reason = TakeReason(arguments);
  const std::string lost = FindPlayer(data, arguments.TakeWord("player"));
  const std::string player = FindPlayer(data, arguments.TakeWord("new player"));
  arguments.ExpectEnd();
  const PlayerFiles::File game = data.Players.Read(lost, Kind::Save);
  if (!game.IsWhole()) throw std::invalid_argument("the server has no saved game of his");
  // However often he gets it, he is asked before his own game takes its place.
  const std::string copy = StoredGame::CopyOf(game.Text);
  const PlayerFiles::File own = data.Players.Read(player, Kind::Save);
  if (own.IsWhole()) {
    // As he sends it next.
    StoredGame next = StoredGame::Parse(own.Text);
    next.TrackedTs = Now();
    if (next.MayReplace(StoredGame::Parse(copy), next.TrackedTs))
      throw std::invalid_argument(
          "the new player's game is of an older version, and would replace it unasked");
  }
  Note(data, "restore " + lost, player, reason);
  // Without a game of his own, anybody could join as one of his devices and read this one.
  data.Players.Write(player, own.IsWhole() ? Kind::Returned : Kind::Save, copy);
  // There from an operator who had named the two the wrong way round.
  data.Players.Remove(lost, Kind::Returned);
  return "";
}

std::string ListDeeds(DataFolder& data, Arguments& arguments) {
  arguments.ExpectEnd();
  return DeedsDone(data);
}

std::string ShowPlaytest(DataFolder& data, Arguments& arguments) {
  Playtests playtests(data.Main);
  if (arguments.IsEmpty()) return playtests.ListSheets();
  const std::string sheet = arguments.TakeWord("sheet");
  arguments.ExpectEnd();
  return playtests.Read(sheet);
}

constexpr Command AllCommands[] = {
    {"ban", "PLAYER --reason TEXT    refuses all his calls but the time, so that he plays alone", Ban},
    {"ban-tournaments", "PLAYER --reason TEXT    takes him off all leaderboards", BanFromTournaments},
    {"pardon", "PLAYER --reason TEXT    ends both kinds of ban", Pardon},
    {"gift",
     "PLAYER|all --give GOODS [--message TEXT] [--within DAYS] --reason TEXT    opens on their screens, or "
     "when they come",
     SendGift},
    {"message", "PLAYER|all --text TEXT [--title TEXT] [--within DAYS] --reason TEXT    the same",
     SendMessage},
    {"coupon",
     "CODE --give GOODS --uses N --days N [--to PLAYER|all] --reason TEXT    for whoever knows the code",
     AddCoupon},
    {"who", "PLAYER|NAME --reason TEXT    tells what the server knows of him", TellWhoItIs},
    {"restore",
     "PLAYER NEWPLAYER --reason TEXT    lets who has lost his device load his game on another, where he has "
     "begun anew",
     Restore},
    {"deeds", "   lists what operators did", ListDeeds},
    {"playtests", "[SHEET]    lists the recordings of live events, or prints the rows of one", ShowPlaytest},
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
