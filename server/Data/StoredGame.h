#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Records/FieldList.h"
#include "engine/Records/JsonValue.h"

namespace Server {

// What the server has to know of a saved game.
struct StoredGame {
  // Throws a Json::Error for what cannot be read, and a Refusal for what is no saved game.
  static StoredGame Parse(std::string_view text);

  void Fields(Engine::FieldList& f);

  // Drawn at random for each game that is begun, and shown nowhere.
  std::string SaveID;
  std::string CurrentLocationId;
  Engine::JsonValue Countries;
  // The trusted clock when it was saved.
  double TrackedTs = 0;
  double SecondsPlayed = 0;
  // Grows with each save, and by far more when the player prefers this game to one that he has played for
  // longer.
  std::int64_t SaveCount = 0;
};

}  // namespace Server
