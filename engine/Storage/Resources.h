#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace Engine {

// A folder of read-only files, asked for by names such as "fonts/Lato-Bold.ttf".
class Resources {
 public:
  explicit Resources(std::filesystem::path folder) : _folder(std::move(folder)) {}

  // The files that ship with the program.
  static Resources BuiltIn();

  // Throws when the file is missing or its name would leave the folder.
  std::string Read(std::string_view name) const;

 private:
  std::filesystem::path _folder;
};

}  // namespace Engine
