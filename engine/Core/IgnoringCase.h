#pragma once

#include <algorithm>
#include <string_view>

namespace Engine {

// Only the letters of ASCII have a case here, whatever the locale.
constexpr bool EqualIgnoringCase(std::string_view a, std::string_view b) {
  constexpr auto lower = [](char letter) {
    return letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter;
  };
  return std::ranges::equal(a, b, {}, lower, lower);
}

}  // namespace Engine
