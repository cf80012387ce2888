/*
 * Picks "resources" inside the program's folder if that exists; otherwise /usr/bin leads to
 * /usr/share/tovra.
 */
#include "engine/Storage/ResourceFolder.h"

namespace Engine {

std::filesystem::path ResourceFolder(const std::filesystem::path& programFolder) {
  const std::filesystem::path beside = programFolder / "resources";
  return exists(beside) ? beside : programFolder.parent_path() / "share/tovra";
}

}  // namespace Engine
