#include <cmath>

#include "engine/Core/ParseNumber.h"
#include "server/Call.h"
#include "server/Data/StoredGame.h"

namespace Server {
namespace {

using Engine::JsonValue;
using Kind = PlayerFiles::Kind;

constexpr double MostExceptions = 20;
// By which two clocks may differ.
constexpr double SecondsOfDoubt = 3600;
// A game that was killed before its last save had reached the disk lacks less.
constexpr double SecondsNobodyMisses = 60;
// By more than that a game is ahead which its player has preferred to the other. No device saves so often
// before it is told that there is a later game.
constexpr double SavesOfNoChoice = 10'000;

double NumberIn(const Database::Rows& rows) {
  return Engine::ParseNumber<double>(rows.at(0).at(0)).value_or(0);
}

// As that of a device that was away, or whose disk was full: what was played since is only here. Or the
// player has chosen the kept one.
bool Misses(const StoredGame& game, const StoredGame& kept) {
  const double lead = static_cast<double>(game.SaveCount) - static_cast<double>(kept.SaveCount);
  if (std::abs(lead) > SavesOfNoChoice) return lead < 0;
  return game.SecondsPlayed + SecondsNobodyMisses < kept.SecondsPlayed;
}

Data Save(const Call& call) {
  const std::string_view state = call.Required("state");
  const StoredGame game = StoredGame::Parse(state);
  const PlayerFiles::File kept = call.players.Read(call.Sender, Kind::Save);
  if (kept.IsWhole()) {
    if (kept.Text == state) return {};
    const StoredGame before = StoredGame::Parse(kept.Text);
    // One that was on its way for long. A date that is still to come proves nothing: that game has met a
    // wrong clock.
    if (before.TrackedTs > game.TrackedTs && before.TrackedTs < call.Now + SecondsOfDoubt)
      throw Refusal(409, "a later saved game is kept");
    if (Misses(game, before)) throw Refusal(409, "a game that was played for longer is kept");
  }
  if (state.size() > kept.Text.size()) call.Keep(state.size() - kept.Text.size());
  call.players.Write(call.Sender, Kind::Save, state);
  return {};
}

Data FindSave(const Call& call) {
  PlayerFiles::File save = call.players.Read(call.Sender, Kind::Save);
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
