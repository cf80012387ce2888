#include "tools/bundle/WorldDocument.h"

#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "engine/Storage/Files.h"

namespace Tools {
namespace {

using RootKeys = Engine::OrderedMap<std::string, Engine::JsonValue>;

Engine::JsonValue ReadValue(const std::filesystem::path& file) {
  try {
    return Engine::Json::Parse<Engine::JsonValue>(Engine::Files::Read(file));
  } catch (const Engine::Json::Error& error) {
    throw std::runtime_error(file.string() + ':' + std::to_string(error.Line) + ": " + error.Reason);
  }
}

}  // namespace

std::string JoinWorld(std::span<const std::filesystem::path> files) {
  Engine::OrderedMap<std::string, RootKeys> document;
  RootKeys& settings = document.FindOrAdd("Settings");
  for (const std::filesystem::path& file : files) settings.Set(file.stem().string(), ReadValue(file));
  return Engine::Json::Write(document);
}

}  // namespace Tools
