#pragma once

#include <filesystem>
#include <span>
#include <string>

namespace Tools {

// The labels file that holds the texts of all files, which are named Topic.Language.json. Throws with file
// and reason for whatever a player would see as a wrong or missing text.
std::string JoinLabels(std::span<const std::filesystem::path> files);

}  // namespace Tools
