/*
 * Keeps each player's saved game, gives it back, and stores the exceptions that games report. A
 * player may have two games here: his own, and a returned one that an operator's restore put
 * beside it. FindSave offers the returned one first, until a Save that goes on from it removes it.
 */
#include "engine/Core/ParseNumber.h"
#include "server/Call.h"
#include "server/Data/StoredGame.h"

namespace Server {
namespace {

using Engine::JsonValue;
using Kind = PlayerFiles::Kind;

constexpr double MostExceptions = 20;

// Takes the first field of the first row. Text that is no number counts as 0, which ends the loop
// in LogException.
double NumberIn(const Database::Rows& rows) {
  return Engine::ParseNumber<double>(rows.at(0).at(0)).value_or(0);
}

void RefuseUnlessMayReplace(const PlayerFiles::File& kept, const StoredGame& game, const Call& call) {
  if (!game.MayReplace(StoredGame::Parse(kept.Text), call.Now))
    throw Refusal(409, "the kept game is not one that this goes on from");
}

Data Save(const Call& call) {
  const std::string_view state = call.Required("state");
  const StoredGame game = StoredGame::Parse(state);
  if (const auto returned = call.players.Read(call.Sender, Kind::Returned); returned.IsWhole()) {
    RefuseUnlessMayReplace(returned, game, call);
    call.players.Remove(call.Sender, Kind::Returned);
  }
  const PlayerFiles::File kept = call.players.Read(call.Sender, Kind::Save);
  if (kept.IsWhole()) {
    // The same game sent again, as after a lost reply, succeeds without being checked or written.
    if (kept.Text == state) return {};
    RefuseUnlessMayReplace(kept, game, call);
  }
  // Only growth is counted: 1000 bytes over a kept 900 count as 100. The sizes are unsigned, so
  // without the test a smaller game would wrap round to a huge number.
  if (state.size() > kept.Text.size()) call.Keep(state.size() - kept.Text.size());
  call.players.Write(call.Sender, Kind::Save, state);
  return {};
}

Data FindSave(const Call& call) {
  PlayerFiles::File save = call.players.Read(call.Sender, Kind::Returned);
  if (!save.IsWhole()) save = call.players.Read(call.Sender, Kind::Save);
  // Damaged is told apart from missing, so that a game does not take the empty reply to mean that
  // nothing was ever saved.
  if (save.condition == PlayerFiles::Condition::Damaged) throw Refusal(500, "the saved game is damaged");
  if (!save.IsWhole()) return {};
  return {{"saveData", Text(std::move(save.Text))}};
}

Data LogException(const Call& call) {
  std::size_t bytes = 0;
  for (const auto& [name, text] : call.Fields) bytes += text.size();
  call.Keep(bytes);
  call.database.Together([&] {
    call.database.Run("INSERT INTO exceptions VALUES (NULL, ?, ?, ?, ?, ?, ?, ?)",
                      {call.Sender, call.Field("exceptionId"), call.Field("exception"),
                       call.Field("exceptionSource"), call.Field("data"), call.Now, call.Network});
    // Each may hold a whole saved game. Whoever has sent the most loses his oldest, so that nobody wipes
    // those of all others.
    while (NumberIn(call.database.Run("SELECT count(*) FROM exceptions")) > MostExceptions) {
      // With 21 rows, 15 from one network and 6 from another, the oldest of the 15 goes. On a tie
      // it is the network with the older first row. Grouping by network and not by sender makes
      // many ids from one network count together.
      call.database.Run(
          "DELETE FROM exceptions WHERE number = (SELECT min(number) FROM exceptions GROUP BY network "
          "ORDER BY count(*) DESC, min(number) LIMIT 1)");
    }
  });
  return {};
}

const PathRegistration Paths[] = {
    {"players/data/save", Save},
    {"players/data/findSave", FindSave},
    {"players/data/logException", LogException},
};

}  // namespace
}  // namespace Server
