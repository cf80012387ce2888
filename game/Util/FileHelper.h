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

bool Exists(std::string_view relativePath);
std::string ReadAllText(std::string_view relativePath);

void WriteAllText(std::string_view relativePath, std::string_view contents);

// A built-in text, whatever its extension: "/Resources/Config/DevConfig.txt" and "Config/DevConfig" name
// the same one. None when it is missing or no text.
std::optional<std::string> LoadResource(std::string_view relativePath,
                                        const Engine::Resources& resources = Engine::Resources::BuiltIn());

}  // namespace Tovra::FileHelper
