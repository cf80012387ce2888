#pragma once

#include <filesystem>
#include <span>
#include <string>

namespace Tools {

// The configuration document that holds each file's contents under the file's name, followed by what the
// table in "places.json" stands for. Throws for a file that is no JSON, and names file, line and reason.
std::string JoinWorld(std::span<const std::filesystem::path> files);

// The balance file of an event, whose key is its file's name.
std::string MakeBalance(const std::filesystem::path& file);
// Writes that of each file into the folder. Whatever else the folder held goes.
void BuildEvents(const std::filesystem::path& resultFolder, std::span<const std::filesystem::path> files);

}  // namespace Tools
