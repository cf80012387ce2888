#include "tools/bundle/WorldDocument.h"

#include "engine/Records/JsonValue.h"
#include "tools/bundle/JsonFile.h"

namespace Tools {
namespace {

using RootKeys = Engine::OrderedMap<std::string, Engine::JsonValue>;

}  // namespace

std::string JoinWorld(std::span<const std::filesystem::path> files) {
  Engine::OrderedMap<std::string, RootKeys> document;
  RootKeys& settings = document.FindOrAdd("Settings");
  for (const std::filesystem::path& file : files)
    settings.Set(file.stem().string(), ReadJsonFile<Engine::JsonValue>(file));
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
