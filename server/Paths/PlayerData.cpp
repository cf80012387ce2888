#include "engine/Records/Json.h"
#include "server/Call.h"

namespace Server {
namespace {

using Engine::JsonValue;

constexpr double MostExceptions = 20;

Data Save(const Call& call) {
  const std::string_view player = call.Required("playerId");
  const std::string_view state = call.Required("state");
  // What is no saved game must not take the place of one.
  if (Engine::Json::Parse<Data>(state).empty()) throw Refusal(400, "the state is empty");
  call.database.Run(
      "INSERT INTO accounts VALUES (?1, ?2, ?3, ?4, ?4) "
      "ON CONFLICT (player) DO UPDATE SET platform = ?2, app_version = ?3, seen = ?4",
      {player, call.Field("platform"), call.Field("appVersion"), call.Now});
  call.database.Run("REPLACE INTO saves VALUES (?, ?, ?)", {player, state, call.Now});
  return {};
}

Data FindSave(const Call& call) {
  const auto state =
      call.database.Run("SELECT state FROM saves WHERE player = ?", {call.Required("playerId")});
  if (!state) return {};
  return {{"saveData", {JsonValue::Kind::String, *state}}};
}

Data LogException(const Call& call) {
  call.database.Run("INSERT INTO exceptions VALUES (NULL, ?, ?, ?, ?, ?, ?)",
                    {call.Field("playerId"), call.Field("exceptionId"), call.Field("exception"),
                     call.Field("exceptionSource"), call.Field("data"), call.Now});
  // Each may hold a whole saved game.
  call.database.Run("DELETE FROM exceptions WHERE number <= (SELECT max(number) FROM exceptions) - ?",
                    {MostExceptions});
  return {};
}

const PathRegistration Paths[] = {
    {"players/data/save", Save},
    {"players/data/findSave", FindSave},
    {"players/data/logException", LogException},
};

}  // namespace
}  // namespace Server
