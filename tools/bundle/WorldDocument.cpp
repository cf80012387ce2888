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

}  // namespace Tools
