#include "server/Call.h"
#include "server/Data/StoredGame.h"

namespace Server {
namespace {

using Engine::JsonValue;
using Kind = PlayerFiles::Kind;

constexpr double MostExceptions = 20;

Data Save(const Call& call) {
  const std::string_view state = call.Required("state");
  const StoredGame game = StoredGame::Parse(state);
  if (const PlayerFiles::File kept = call.players.Read(call.Sender, Kind::Save); kept.IsWhole()) {
    if (kept.Text == state) return {};
    // One that was on its way for long, or comes from a device that was away.
    if (StoredGame::Parse(kept.Text).TrackedTs > game.TrackedTs)
      throw Refusal(409, "a later saved game is kept");
  }
  call.players.Write(call.Sender, Kind::Save, state);
  return {};
}

Data FindSave(const Call& call) {
  PlayerFiles::File save = call.players.Read(call.Sender, Kind::Save);
  if (save.condition == PlayerFiles::Condition::Damaged) throw Refusal(500, "the saved game is damaged");
  if (!save.IsWhole()) return {};
  return {{"saveData", {JsonValue::Kind::String, std::move(save.Text)}}};
}

Data LogException(const Call& call) {
  call.database.Together([&] {
    call.database.Run("INSERT INTO exceptions VALUES (NULL, ?, ?, ?, ?, ?, ?)",
                      {call.Sender, call.Field("exceptionId"), call.Field("exception"),
                       call.Field("exceptionSource"), call.Field("data"), call.Now});
    // Each may hold a whole saved game.
    call.database.Run("DELETE FROM exceptions WHERE number <= (SELECT max(number) FROM exceptions) - ?",
                      {MostExceptions});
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
