/*
 * Builds small texts for the fuzzer from the built configuration and from records filled with
 * sample values. Records become maps from key to raw JSON, so that keys can be cut, emptied or
 * dropped without knowing their types. One document is the shortened world; the others set one
 * sample key each on the smallest document that still parses. Saved games are split into parts of
 * a few keys.
 */
#include "tools/fuzz/StartingCases.h"

#include "bench/samples/SampleValues.h"
#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"

namespace Tools {
namespace {

namespace Json = Engine::Json;
using Engine::JsonValue;
using Kind = JsonValue::Kind;
using Members = Engine::OrderedMap<std::string, JsonValue>;

// Writing and reading back turns a typed record into its top keys, each with its value as JSON
// text.
template <class T>
Members MembersOf(const T& record) {
  return Json::Parse<Members>(Json::Write(record));
}

bool IsTree(const JsonValue& value) { return value.kind == Kind::Object || value.kind == Kind::Array; }

// Cuts every list in it down to so many elements.
JsonValue Shortened(JsonValue value, std::size_t length) {
  if (value.kind == Kind::Array) {
    auto elements = Json::Parse<std::vector<JsonValue>>(value.Text);
    if (elements.size() > length) elements.resize(length);
    // Goes into what is left, so lists within lists are cut as well. With length 1, [[1,2],[3]]
    // becomes [[1]].
    for (JsonValue& element : elements) element = Shortened(element, length);
    value.Text = Json::Write(elements);
  } else if (value.kind == Kind::Object) {
    auto members = Json::Parse<Members>(value.Text);
    for (auto& [key, member] : members) member = Shortened(member, length);
    value.Text = Json::Write(members);
  }
  return value;
}

std::string DocumentOf(const Members& settings) { return R"({"Settings":)" + Json::Write(settings) + '}'; }

// Leaves the judgement to the reader itself. Errors other than the reader's own pass through.
bool IsComplete(const Members& settings) {
  try {
    Tovra::GameConfigData::Parse(DocumentOf(settings));
    return true;
  } catch (const Json::Error&) {
    return false;
  }
}

// Without all that a document can do without.
Members Smallest(const Members& settings) {
  Members smallest = settings;
  for (const auto& [key, value] : settings) {
    // Each trial starts from what the earlier ones have left, so a key goes only if the document
    // parses without it and without all those dropped before.
    Members emptied = smallest;
    emptied.Set(key, {value.kind, value.kind == Kind::Array ? "[]" : "{}"});
    if (IsTree(value) && IsComplete(emptied)) smallest = emptied;
    // Tried after emptying, so that leaving a key out wins where both would do.
    emptied.Erase(key);
    if (IsComplete(emptied)) smallest = emptied;
  }
  return smallest;
}

void AddDocuments(std::vector<std::string>& cases) {
  // Only in the real world do the rows refer to each other, which is what the indexes are built from.
  Members world = MembersOf(Tovra::GameConfigData::ConfigDataFromBuild()->Settings);
  for (auto& [key, value] : world) value = Shortened(value, 1);
  cases.push_back(DocumentOf(world));

  const Members smallest = Smallest(world);
  for (const auto& [key, value] : MembersOf(*Bench::SampleValues().Filled<Tovra::GameSettings>())) {
    Members settings = smallest;
    // Two elements rather than one, so that the text also has commas between elements.
    settings.Set(key, Shortened(value, 2));
    cases.push_back(DocumentOf(settings));
  }
}

void AddSavedGames(std::vector<std::string>& cases) {
  constexpr std::size_t KeysInACase = 12;
  Members part;
  for (const auto& [key, value] : MembersOf(*Bench::SampleValues().Filled<Tovra::GameState>())) {
    part.Set(key, Shortened(value, 1));
    // A list or object closes its case, and so does the twelfth key. The exchange leaves an empty
    // part for the next keys.
    if (IsTree(value) || part.size() == KeysInACase) cases.push_back(Json::Write(std::exchange(part, {})));
  }
  // The plain values since the last cut, possibly none.
  cases.push_back(Json::Write(part));
}

}  // namespace

std::vector<std::string> MakeStartingCases() {
  std::vector<std::string> cases;
  AddDocuments(cases);
  AddSavedGames(cases);
  return cases;
}

}  // namespace Tools
