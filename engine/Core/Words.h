#pragma once

#include <algorithm>
#include <string_view>

namespace Engine {

// Takes the first word off the text; empty when only separators are left.
constexpr std::string_view TakeWord(std::string_view& text, std::string_view separators = " \t\r\n") {
  text.remove_prefix(std::min(text.find_first_not_of(separators), text.size()));
  const std::string_view word = text.substr(0, text.find_first_of(separators));
  text.remove_prefix(word.size());
  return word;
}

}  // namespace Engine
