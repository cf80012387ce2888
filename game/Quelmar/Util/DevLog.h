#pragma once

#include <string_view>

// The game's one way to log.
namespace Quelmar::Dev {

// Reports a problem, in every build.
void LogError(std::string_view message);

}  // namespace Quelmar::Dev
