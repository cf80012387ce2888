#pragma once

#include <chrono>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Storage/Archive.h"

namespace Engine {

// A folder of read-only files, asked for by names such as "fonts/Lato-Bold.ttf".
class Resources {
 public:
  explicit Resources(std::filesystem::path folder) : _folder(std::move(folder)) {}
  // These lie in memory, and have no time.
  explicit Resources(Archive::Files files);

  // The files that ship with the program.
  static Resources BuiltIn();

  // All of these throw when a name would leave the folder.
  bool Has(std::string_view name) const;
  // The names of all files at any depth below that folder, in order, as Read takes them.
  std::vector<std::string> List(std::string_view folder) const;
  // Both throw when the file is missing.
  std::string Read(std::string_view name) const;
  std::chrono::sys_seconds ModifiedTime(std::string_view name) const;

 private:
  std::filesystem::path _folder;
  std::shared_ptr<const Archive::Files> _files;
};

}  // namespace Engine
