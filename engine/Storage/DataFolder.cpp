#include "engine/Storage/DataFolder.h"

#include <SDL.h>

#include "engine/Core/Owned.h"
#include "engine/Platform/SdlFailure.h"
#include "engine/Storage/Files.h"

namespace Engine {

DataFolder::DataFolder(const std::filesystem::path& path) : _path(std::filesystem::absolute(path)) {
  std::filesystem::create_directories(_path);
}

std::filesystem::path DataFolder::OfPlayer(const std::string& programName) {
  const Owned<char, SDL_free> folder(SDL_GetPrefPath("", programName.c_str()));
  if (!folder) ThrowSdlFailure("cannot find a folder for the player's data");
  return folder.get();
}

std::filesystem::path DataFolder::PathOf(std::string_view name) const { return Files::Inside(_path, name); }

}  // namespace Engine
