/*
 * Serves files by name from one of two sources: a map in memory when _files is set, otherwise a
 * folder on the disk. Each method chooses by that pointer, and names for the disk go through
 * Files::Inside first. Copies of an object in memory share one map.
 */
#include "engine/Storage/Resources.h"

#include "engine/Storage/Files.h"

namespace Engine {

Resources::Resources(Archive::Files files) : _files(std::make_shared<Archive::Files>(std::move(files))) {}

bool Resources::Has(std::string_view name) const {
  if (_files) return _files->contains(name);
  return std::filesystem::is_regular_file(Files::Inside(_folder, name));
}

std::vector<std::string> Resources::List(std::string_view folder) const {
  std::vector<std::string> names;
  if (_files) {
    // The closing slash keeps "fonts" from matching "fonts2/a.ttf".
    const std::string start = std::string(folder) + (folder.ends_with('/') ? "" : "/");
    for (const auto& [name, bytes] : *_files) {
      if (name.starts_with(start)) names.push_back(name);
    }
    return names;
  }
  for (const std::filesystem::path& file : Files::List(Files::Inside(_folder, folder))) {
    // Relative to _folder and not to the folder listed, so that Read accepts the name.
    names.push_back(file.lexically_relative(_folder).generic_string());
  }
  return names;
}

std::string Resources::Read(std::string_view name) const {
  if (!_files) return Files::Read(Files::Inside(_folder, name));
  // Without this check, a missing name would dereference the map's end below.
  if (!Has(name)) throw std::runtime_error("there is no file " + std::string(name));
  return _files->find(name)->second;
}

std::chrono::sys_seconds Resources::ModifiedTime(std::string_view name) const {
  if (_files) return {};
  const auto time = std::filesystem::last_write_time(Files::Inside(_folder, name));
  return std::chrono::floor<std::chrono::seconds>(std::chrono::file_clock::to_sys(time));
}

}  // namespace Engine
