/*
 * Makes a uniquely named folder below the system's temporary one, fills it through Write and
 * deletes it on destruction.
 */
#include "engine/Storage/TemporaryFolder.h"

#include <cstdlib>
#include <stdexcept>

#include "engine/Storage/Files.h"

namespace Engine {

TemporaryFolder::TemporaryFolder() {
  std::string pattern = std::filesystem::temp_directory_path() / "tovra-XXXXXX";
  // mkdtemp replaces the X's in place, so pattern holds the real path afterwards.
  if (!mkdtemp(pattern.data())) throw std::runtime_error("cannot make " + pattern);
  _path = pattern;
}

TemporaryFolder::~TemporaryFolder() {
  // With an error code, remove_all reports failure without throwing out of the destructor.
  std::error_code ignored;
  std::filesystem::remove_all(_path, ignored);
}

std::filesystem::path TemporaryFolder::Write(const std::filesystem::path& name,
                                             std::string_view bytes) const {
  std::filesystem::path file = _path / name;
  std::filesystem::create_directories(file.parent_path());
  Files::Write(file, bytes);
  return file;
}

}  // namespace Engine
