#include "server/Data/StoredGame.h"

#include "engine/Records/Json.h"
#include "server/Refusal.h"

namespace Server {

StoredGame StoredGame::Parse(std::string_view text) {
  auto game = Engine::Json::Parse<StoredGame>(text);
  const bool hasCountries =
      game.Countries.kind == Engine::JsonValue::Kind::Object && game.Countries.Text != "{}";
  if (game.CurrentLocationId.empty() && !hasCountries) throw Refusal(400, "the state is no saved game");
  return game;
}

void StoredGame::Fields(Engine::FieldList& f) {
  f("sid", SaveID);
  f("clid", CurrentLocationId);
  f("cty", Countries);
  f("tts", TrackedTs);
  f("gt", SecondsPlayed);
  f("svcnt", SaveCount);
}

}  // namespace Server
