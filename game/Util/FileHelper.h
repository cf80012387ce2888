#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Storage/Resources.h"

// Files as texts. A relative path, such as "/LiveConfig.txt", lies in the data folder and must not leave
// it. Every failure reaches the caller.
namespace Tovra::FileHelper {

const std::filesystem::path& dataPath();

bool Exists(std::string_view relativePath);
std::string ReadAllText(std::string_view relativePath);

void WriteAllText(std::string_view relativePath, std::string_view contents);
void AppendAllText(std::string_view relativePath, std::string_view contents);
void Delete(std::string_view relativePath);
void Copy(std::string_view relativePath, std::string_view destinationPath);
// Leaves an empty folder, whether or not there was one.
void ClearDirectory(std::string_view relativePath);
void CreatePath(std::string_view relativePath);

// These three take full paths. The search text is a regular expression.
void ReplaceInFile(const std::filesystem::path& filePath, const std::string& searchText,
                   const std::string& replaceText);
void DirectoryCopy(const std::filesystem::path& sourceDirName, const std::filesystem::path& destDirName);
std::vector<std::filesystem::path> GetAllFilesFiltered(
    const std::filesystem::path& directoryPath,
    const std::function<bool(const std::filesystem::path&)>& filterFunc = {});

// A built-in text, whatever its extension: "/Resources/Config/DevConfig.txt" and "Config/DevConfig" name
// the same one. None when it is missing or no text.
std::optional<std::string> LoadResource(std::string_view relativePath,
                                        const Engine::Resources& resources = Engine::Resources::BuiltIn());

}  // namespace Tovra::FileHelper
