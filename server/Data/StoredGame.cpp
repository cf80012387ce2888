#include "server/Data/StoredGame.h"

#include <cmath>

#include "engine/Records/Json.h"
#include "server/Refusal.h"

namespace Server {
namespace {

constexpr std::string_view LineageKey = "lin";
// Twice as long as any game writes it: who sends a long one would have the server fill its memory.
constexpr std::size_t MostLineageBytes = 64 << 10;

// What no game writes says nothing, so that a kept one never shuts out its player.
Engine::Lineage LineageIn(const Engine::JsonValue& value) {
  if (value.kind != Engine::JsonValue::Kind::Object || value.Text.size() > MostLineageBytes) return {};
  try {
    return Engine::Json::Parse<Engine::Lineage>(value.Text);
  } catch (const Engine::Json::Error&) {
    return {};
  }
}

}  // namespace

StoredGame StoredGame::Parse(std::string_view text) {
  auto game = Engine::Json::Parse<StoredGame>(text);
  const bool hasCountries =
      game.Countries.kind == Engine::JsonValue::Kind::Object && game.Countries.Text != "{}";
  if (game.CurrentLocationId.empty() && !hasCountries) throw Refusal(400, "the state is no saved game");
  game.Lineage = LineageIn(game._lineage);
  return game;
}

std::string StoredGame::CopyOf(std::string_view text) {
  auto members = Engine::Json::Parse<Engine::OrderedMap<std::string, Engine::JsonValue>>(text);
  Engine::JsonValue& value = members.FindOrAdd(LineageKey);
  Engine::Lineage lineage = LineageIn(value);
  lineage.BeginStretch();
  value = {Engine::JsonValue::Kind::Object, Engine::Json::Write(lineage)};
  return Engine::Json::Write(members);
}

bool StoredGame::MayReplace(const StoredGame& kept, double now) const {
  // Any other lacks what was played on another device since, or while the disk was full.
  const bool bothSay = !Lineage.IsEmpty() && !kept.Lineage.IsEmpty();
  return bothSay ? Lineage.GoesOnFrom(kept.Lineage) : IsLaterThan(kept, now);
}

// For games that say nothing of where they go on from.
bool StoredGame::IsLaterThan(const StoredGame& kept, double now) const {
  // By which two clocks may differ.
  constexpr double SecondsOfDoubt = 3600;
  // A game that was killed before its last save had reached the disk lacks less.
  constexpr double SecondsNobodyMisses = 60;
  // By more than that a game is ahead which its player has preferred to the other. No device saves so often
  // before it is told that there is a later game.
  constexpr double SavesOfNoChoice = 10'000;

  // One that was on its way for long. A date that is still to come proves nothing: that game has met a wrong
  // clock.
  if (kept.TrackedTs > TrackedTs && kept.TrackedTs < now + SecondsOfDoubt) return false;
  const double lead = static_cast<double>(SaveCount) - static_cast<double>(kept.SaveCount);
  if (std::abs(lead) > SavesOfNoChoice) return lead > 0;
  return SecondsPlayed + SecondsNobodyMisses >= kept.SecondsPlayed;
}

void StoredGame::Fields(Engine::FieldList& f) {
  f("sid", SaveID);
  f("clid", CurrentLocationId);
  f("cty", Countries);
  f("tts", TrackedTs);
  f("gt", SecondsPlayed);
  f("svcnt", SaveCount);
  f(LineageKey.data(), _lineage);
}

}  // namespace Server
