#pragma once

#include <filesystem>
#include <span>
#include <string>

namespace Tools {

// The labels file that holds the texts of all files: those named Topic.Language.json, and the English ones
// that sources and layouts state. Throws with file and reason for whatever a player would see as a wrong or
// missing text, and for one that is given in two ways.
std::string JoinLabels(std::span<const std::filesystem::path> files);

}  // namespace Tools
