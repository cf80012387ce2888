#pragma once

#include <filesystem>

#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"

namespace Tools {

// Throws with file, line and reason for a text that is refused.
template <class T>
T ReadJsonFile(const std::filesystem::path& file) {
  try {
    return Engine::Json::Parse<T>(Engine::Files::Read(file));
  } catch (const Engine::Json::Error& error) {
    throw std::runtime_error(file.string() + ':' + std::to_string(error.Line) + ": " + error.Reason);
  }
}

}  // namespace Tools
