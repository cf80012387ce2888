#include <SDL.h>

#include "engine/Core/Owned.h"
#include "engine/Platform/SdlFailure.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/ResourceFolder.h"
#include "engine/Storage/Resources.h"

// Apart from the rest of Storage, so that a program without a screen can use that without this library.
namespace Engine {

std::filesystem::path DataFolder::OfPlayer(const std::string& programName) {
  const Owned<char, SDL_free> folder(SDL_GetPrefPath("", programName.c_str()));
  if (!folder) ThrowSdlFailure("cannot find a folder for the player's data");
  return folder.get();
}

Resources Resources::BuiltIn() {
  const Owned<char, SDL_free> programFolder(SDL_GetBasePath());
  // SDL ends it in a slash.
  return Resources(ResourceFolder(programFolder ? std::filesystem::path(programFolder.get()).parent_path()
                                                : std::filesystem::path(".")));
}

}  // namespace Engine
