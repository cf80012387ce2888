#pragma once

#include <string_view>

namespace Tovra {

// The two locations that are open from the start.
inline constexpr std::string_view TutorialLocationId = "Tutorial";
inline constexpr std::string_view FirstLocationId = "1";

}  // namespace Tovra
