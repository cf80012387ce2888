#pragma once

#include <filesystem>
#include <string_view>

namespace Engine {

// A folder of one run's own, removed with all it holds when the run ends.
class TemporaryFolder {
 public:
  TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;
  ~TemporaryFolder();

  const std::filesystem::path& Path() const { return _path; }

  // Makes missing folders on the way and answers the file's path.
  std::filesystem::path Write(const std::filesystem::path& name, std::string_view bytes) const;

 private:
  std::filesystem::path _path;
};

}  // namespace Engine
