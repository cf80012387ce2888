#pragma once

#include <string_view>

namespace Tovra {

// The preference that keeps the player's id beside the saved game, for when that cannot be had.
constexpr std::string_view PlayerIdKey = "PlayerId";

}  // namespace Tovra
