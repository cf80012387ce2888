#pragma once

#include <filesystem>
#include <span>
#include <string>

namespace Tools {

// The configuration document that holds each file's contents under the file's name. Throws for a file that is
// no JSON, and names file, line and reason.
std::string JoinWorld(std::span<const std::filesystem::path> files);

}  // namespace Tools
