#pragma once

#include <filesystem>

namespace Engine {

// Where the resources of a program lie that stands in that folder: beside it as it is built, and in the
// prefix once it is installed.
std::filesystem::path ResourceFolder(const std::filesystem::path& programFolder);

}  // namespace Engine
