/*
 * Joins JSON files into one document and puts event files into a folder, handling whatever lies
 * below the top keys as raw JSON text. JoinWorld sets each file's contents under Settings, then
 * appends the rows that WritePlaces makes of the places table to the lists and objects there.
 * BuildEvents empties its folder first and then writes what MakeBalance yields for each file.
 */
#include "tools/bundle/WorldDocument.h"

#include "engine/Records/JsonValue.h"
#include "tools/bundle/JsonFile.h"
#include "tools/bundle/Places.h"

namespace Tools {
namespace {

using RootKeys = Engine::OrderedMap<std::string, Engine::JsonValue>;

constexpr std::string_view PlacesFile = "places.json";

// Appends the rows of one list, or the keys of one object, to another.
void Append(std::string& list, std::string_view more) {
  // Two letters are an empty pair of brackets, and a root just added has no text yet; both give
  // way to the new text whole. Otherwise the closing bracket turns into a comma: [1] and [2]
  // become [1,2].
  if (list.size() > 2) {
    list.back() = ',';
    more.remove_prefix(1);
  } else {
    list.clear();
  }
  list += more;
}

}  // namespace

std::string JoinWorld(std::span<const std::filesystem::path> files) {
  Engine::OrderedMap<std::string, RootKeys> document;
  RootKeys& settings = document.FindOrAdd("Settings");
  for (const std::filesystem::path& file : files) {
    if (file.filename() != PlacesFile)
      settings.Set(file.stem().string(), ReadJsonFile<Engine::JsonValue>(file));
  }
  // A second pass, so that these rows land behind a file's own wherever places.json stands among
  // the files.
  for (const std::filesystem::path& file : files) {
    if (file.filename() != PlacesFile) continue;
    for (const auto& [key, list] : WritePlaces(ReadJsonFile<PlacesTable>(file))) {
      Engine::JsonValue& root = settings.FindOrAdd(key);
      root.kind = list.front() == '[' ? Engine::JsonValue::Kind::Array : Engine::JsonValue::Kind::Object;
      Append(root.Text, list);
    }
  }
  return Engine::Json::Write(document);
}

std::string MakeBalance(const std::filesystem::path& file) {
  RootKeys balance = ReadJsonFile<RootKeys>(file);
  balance.Set("bk", {.kind = Engine::JsonValue::Kind::String, .Text = file.stem().string()});
  return Engine::Json::Write(balance);
}

void BuildEvents(const std::filesystem::path& resultFolder, std::span<const std::filesystem::path> files) {
  for (const std::filesystem::path& old : Engine::Files::List(resultFolder)) std::filesystem::remove(old);
  std::filesystem::create_directories(resultFolder);
  for (const std::filesystem::path& file : files)
    Engine::Files::Write(resultFolder / file.filename(), MakeBalance(file));
}

}  // namespace Tools
