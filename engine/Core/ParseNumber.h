#pragma once

#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>

namespace Engine {

// The finite number that the whole text spells, whatever the locale.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  Number number{};
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number);
  if (error != std::errc() || stop != end || !std::isfinite(number)) return std::nullopt;
  return number;
}

}  // namespace Engine
