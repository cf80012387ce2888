#include "game/Util/Strings.h"

namespace Tovra::Strings {

std::string_view Trim(std::string_view text) {
  constexpr std::string_view WhiteSpace = " \t\n\v\f\r";
  const std::size_t first = text.find_first_not_of(WhiteSpace);
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(WhiteSpace) - first + 1);
}

std::string ToLower(std::string_view text) {
  std::string lower(text);
  for (char& character : lower) {
    if (character >= 'A' && character <= 'Z') character += 'a' - 'A';
  }
  return lower;
}

std::string ReplaceAll(std::string_view text, std::string_view search, std::string_view replacement) {
  std::string result;
  for (std::size_t at; !search.empty() && (at = text.find(search)) != std::string_view::npos;) {
    result.append(text.substr(0, at)).append(replacement);
    text.remove_prefix(at + search.size());
  }
  result.append(text);
  return result;
}

}  // namespace Tovra::Strings
