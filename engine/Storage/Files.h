#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// Whole files. A failure throws and names the file and the reason.
namespace Engine::Files {

// The path of a name such as "fonts/Lato-Bold.ttf" below the folder. Refuses a name that would leave it.
std::filesystem::path Inside(const std::filesystem::path& folder, std::string_view name);

// Every file at any depth below the folder, in order. Follows links; a missing folder holds nothing.
std::vector<std::filesystem::path> List(const std::filesystem::path& folder);

std::string Read(const std::filesystem::path& path);
// Empty for a file that does not exist.
std::string ReadIfThere(const std::filesystem::path& path);

// Whatever happens meanwhile, the file holds all its old bytes or all the new ones; on return the new ones
// are on the disk. A device or a pipe is simply written to.
void Write(const std::filesystem::path& path, std::string_view bytes);

// Makes the file if need be, and does not wait for the disk.
void Append(const std::filesystem::path& path, std::string_view bytes);

// The same for a file of bounded size, which only its owner may read: before it would outgrow that size it
// takes the place of "<path>.old".
void AppendWithin(std::uintmax_t largestSize, const std::filesystem::path& path, std::string_view bytes);

// Renames it to the first free "<name>.damaged-<number>", and gives that path.
std::filesystem::path SetAside(const std::filesystem::path& file);

}  // namespace Engine::Files
