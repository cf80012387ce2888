#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Records/FieldList.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/Lineage.h"

namespace Server {

// What the server has to know of a saved game.
struct StoredGame {
  // Throws a Json::Error for what cannot be read, and a Refusal for what is no saved game.
  static StoredGame Parse(std::string_view text);
  // The same game as a copy that no other goes on from yet.
  static std::string CopyOf(std::string_view text);

  // Whether the server keeps this game in place of that one, unasked.
  bool MayReplace(const StoredGame& kept, double now) const;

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
  // Which of the player's games it goes on from. Those of before said nothing of it.
  Engine::Lineage Lineage;

 private:
  bool IsLaterThan(const StoredGame& kept, double now) const;

  Engine::JsonValue _lineage;
};

}  // namespace Server
