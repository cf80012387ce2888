#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "engine/Core/Sole.h"

namespace Engine {

// The folder whose files last from one start of the program to the next.
class DataFolder : public Sole<DataFolder> {
 public:
  // Makes the folder if it is missing.
  explicit DataFolder(const std::filesystem::path& path);

  // Where the system keeps this player's data of that program.
  static std::filesystem::path OfPlayer(const std::string& programName);

  const std::filesystem::path& Path() const { return _path; }
  // Throws when the name would leave the folder.
  std::filesystem::path PathOf(std::string_view name) const;

 private:
  std::filesystem::path _path;
};

}  // namespace Engine
