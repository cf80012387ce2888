#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Whole files. A failure throws and names the file and the reason.
namespace Engine::Files {

std::string Read(const std::filesystem::path& path);
void Write(const std::filesystem::path& path, std::string_view bytes);

}  // namespace Engine::Files
