#pragma once

#include <string_view>

namespace Engine {

inline constexpr char32_t ReplacementCharacter = 0xFFFD;

// Removes the first character from a text that is not empty. A malformed one reads as the replacement.
char32_t TakeCharacter(std::string_view& text);

}  // namespace Engine
