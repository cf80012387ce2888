/*
 * Turns a link's query into a map by cutting it at "&" and each piece at "=". Values go through
 * Decode, which replaces escapes and "+" in a single pass.
 */
#include "game/Util/QueryStringParser.h"

#include <charconv>
#include <optional>
#include <stdexcept>

#include "game/Util/Strings.h"

namespace Tovra::QueryStringParser {
namespace {

constexpr std::size_t EscapeSize = 3;

// The byte of a text that begins like "%2f".
std::optional<char> EscapedByte(std::string_view text) {
  if (text.size() < EscapeSize || text.front() != '%') return std::nullopt;
  unsigned char byte = 0;
  const char* end = text.data() + EscapeSize;
  // Both digits have to be read: "%2g" stops at the g and is no escape, while "%41" gives "A".
  if (std::from_chars(text.data() + 1, end, byte, 16).ptr != end) return std::nullopt;
  return static_cast<char>(byte);
}

std::string Decode(std::string_view text) {
  std::string decoded;
  while (!text.empty()) {
    const auto escaped = EscapedByte(text);
    // A "%" that starts no escape is kept, and "%2B" stays a plus because decoded bytes are not
    // looked at again.
    decoded += escaped.value_or(text.front() == '+' ? ' ' : text.front());
    text.remove_prefix(escaped ? EscapeSize : 1);
  }
  return decoded;
}

}  // namespace

Engine::StringMap<std::string> ParseUrlParams(std::string_view url) {
  Engine::StringMap<std::string> parameters;
  if (url.empty()) return parameters;
  if (const std::size_t mark = url.find('?'); mark != std::string_view::npos) url.remove_prefix(mark + 1);
  for (const std::string_view piece : Strings::Split(url, '&')) {
    const auto parts = Strings::Split(piece, '=');
    // Split returns at least one part, so parts[0] exists; a name without "=" gets an empty value.
    const bool isNew =
        parameters.try_emplace(std::string(parts[0]), parts.size() == 2 ? Decode(parts[1]) : "").second;
    if (!isNew) throw std::invalid_argument("a link has two parameters of one name");
  }
  return parameters;
}

}  // namespace Tovra::QueryStringParser
