#include "engine/Storage/Resources.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>

#include "engine/Core/Owned.h"
#include "engine/Storage/Files.h"

namespace Engine {

Resources Resources::BuiltIn() {
  const Owned<char, SDL_free> programFolder(SDL_GetBasePath());
  return Resources(std::filesystem::path(programFolder ? programFolder.get() : ".") / "resources");
}

std::string Resources::Read(std::string_view name) const {
  const std::filesystem::path path(name);
  if (path.has_root_path() || std::find(path.begin(), path.end(), "..") != path.end()) {
    throw std::invalid_argument(path.string() + ": a resource name must stay inside its folder");
  }
  return Files::Read(_folder / path);
}

}  // namespace Engine
