/*
 * Finds the players' folder through the environment, and the resources through the place of the
 * running program.
 */
#include "server/Folders.h"

#include <cstdlib>
#include <stdexcept>

#include "engine/Storage/ResourceFolder.h"

namespace Server::Folders {

std::filesystem::path OfPlayers() {
  constexpr const char* Name = "Tovra Server";
  // An empty variable counts as one that is not set.
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data)
    return std::filesystem::path(data) / Name;
  const char* home = std::getenv("HOME");
  if (!home) throw std::runtime_error("there is no home folder: say --data");
  return std::filesystem::path(home) / ".local/share" / Name;
}

std::filesystem::path OfContent() {
  // Linux links this to the running program, so the working directory does not matter.
  return Engine::ResourceFolder(std::filesystem::read_symlink("/proc/self/exe").parent_path());
}

}  // namespace Server::Folders
