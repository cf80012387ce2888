/*
 * Trims, splits, fills in and shortens texts byte by byte, except that Shorten counts whole UTF-8
 * characters. Trim and Split return views into the caller's text, which has to outlive them; the
 * others build new strings.
 */
#include "game/Util/Strings.h"

#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Utf8.h"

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
    // Only ASCII letters change; the bytes of longer UTF-8 characters lie outside this range.
    if (character >= 'A' && character <= 'Z') character += 'a' - 'A';
  }
  return lower;
}

std::string ReplaceAll(std::string_view text, std::string_view search, std::string_view replacement) {
  std::string result;
  // An empty search would match at 0 forever, so it replaces nothing. Replacements are not
  // searched again: "aa" to "a" turns "aaa" into "aa".
  for (std::size_t at; !search.empty() && (at = text.find(search)) != std::string_view::npos;) {
    result.append(text.substr(0, at)).append(replacement);
    text.remove_prefix(at + search.size());
  }
  result.append(text);
  return result;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  for (std::size_t at; (at = text.find(separator)) != std::string_view::npos; text.remove_prefix(at + 1)) {
    parts.push_back(text.substr(0, at));
  }
  // The rest is added even when empty, so "a,,b" gives three parts and an empty text gives one.
  parts.push_back(text);
  return parts;
}

std::string Format(std::string_view format, const std::vector<std::string>& arguments) {
  std::string result;
  for (std::size_t open; (open = format.find('{')) != std::string_view::npos;) {
    result.append(format.substr(0, open));
    format.remove_prefix(open + 1);
    const std::size_t close = format.find('}');
    const auto index = Engine::ParseNumber<std::size_t>(format.substr(0, close));
    if (close != std::string_view::npos && index && *index < arguments.size()) {
      result += arguments[*index];
      format.remove_prefix(close + 1);
    } else {
      // Only the brace is copied and the scan goes on behind it, so "{{0}" yields "{" and the
      // first argument.
      result += '{';
    }
  }
  result.append(format);
  return result;
}

std::string Shorten(std::string_view text, std::size_t mostLetters) {
  text = Trim(text);
  std::string_view rest = text;
  for (std::size_t letter = 0; letter < mostLetters && !rest.empty(); letter++) Engine::TakeCharacter(rest);
  std::string result(text.substr(0, text.size() - rest.size()));
  // As unsigned, UTF-8 bytes from 128 up are not below a space; a signed char would make them
  // negative and blank them.
  std::ranges::replace_if(
      result, [](unsigned char letter) { return letter < ' '; }, ' ');
  // The dots come on top of the limit: "abcdef" with a limit of 4 gives "abcd...".
  return rest.empty() ? result : result + "...";
}

}  // namespace Tovra::Strings
