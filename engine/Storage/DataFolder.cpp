/*
 * Keeps an absolute path, so a later change of the working directory does not move the folder.
 */
#include "engine/Storage/DataFolder.h"

#include "engine/Storage/Files.h"

namespace Engine {

DataFolder::DataFolder(const std::filesystem::path& path) : _path(std::filesystem::absolute(path)) {
  std::filesystem::create_directories(_path);
}

std::filesystem::path DataFolder::PathOf(std::string_view name) const { return Files::Inside(_path, name); }

}  // namespace Engine
