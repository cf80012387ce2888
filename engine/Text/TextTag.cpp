/*
 * Reads one tag from the front of a text. TakeTag cuts out what lies between the brackets, ReadTag
 * tells the kind by how that begins, and a reader takes the value where there is one. Everything
 * between the brackets must be used up, or there is no tag; the text then stays as it was, and the
 * caller can show it as plain characters.
 */
#include "engine/Text/TextTag.h"

#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "engine/Math/ColorText.h"

namespace Engine {
namespace {

using Kind = TextTag::Kind;

// Without a limit, each of many opening brackets would search the whole text for its end.
constexpr std::size_t LongestTag = 128;

bool TakePrefix(std::string_view& text, std::string_view prefix) {
  if (!text.starts_with(prefix)) return false;
  text.remove_prefix(prefix.size());
  return true;
}

// What stands within quotes, or else up to the next blank, with the blanks after it.
std::string_view TakeValue(std::string_view& text) {
  // A quote that is never closed counts as part of the value.
  const std::size_t closingQuote = text.starts_with('"') ? text.find('"', 1) : text.npos;
  const bool isQuoted = closingQuote != text.npos;
  const std::string_view value = isQuoted ? text.substr(1, closingQuote - 1) : text.substr(0, text.find(' '));
  // After a quoted "red", its 3 letters and 2 quotes make 5, from where the search skips blanks.
  // If nothing follows, it finds no position, and the minimum takes all that is left.
  text.remove_prefix(std::min(text.find_first_not_of(' ', value.size() + (isQuoted ? 2 : 0)), text.size()));
  return value;
}

std::optional<TextTag> ReadColor(std::string_view rest) {
  const auto color = ParseColor(TakeValue(rest));
  if (!color || !rest.empty()) return std::nullopt;
  return TextTag{.kind = Kind::Color, .color = *color};
}

std::optional<TextTag> ReadSize(std::string_view rest, float baseSize) {
  const std::string_view value = TakeValue(rest);
  // "50%" splits into 50 and its unit, which makes 18 at a base of 36, while "20p" is refused for
  // its unit. A 0 passes here, and LetterReader raises it.
  const std::string_view digits = value.substr(0, value.find_first_of("%p"));
  const std::string_view unit = value.substr(digits.size());
  const auto number = ParseNumber<float>(digits);
  if (!number || *number < 0 || !rest.empty()) return std::nullopt;
  if (!unit.empty() && unit != "%" && unit != "px") return std::nullopt;
  return TextTag{.kind = Kind::Size, .Size = unit == "%" ? *number / 100 * baseSize : *number};
}

std::optional<TextTag> ReadSprite(std::string_view rest) {
  TextTag tag{.kind = Kind::Sprite};
  if (TakePrefix(rest, "=")) {
    const std::string_view value = TakeValue(rest);
    if (value.empty()) return std::nullopt;
    // A number counts as an index even within quotes.
    if (const auto index = ParseNumber<int>(value)) {
      tag.SpriteIndex = *index;
    } else {
      tag.SpriteName = value;
    }
  } else if (!TakePrefix(rest, " ") || rest.empty()) {
    return std::nullopt;
  }
  // The order is fixed: an index before a name leaves the name unread, so the tag is refused.
  if (TakePrefix(rest, "name=")) tag.SpriteName = TakeValue(rest);
  if (TakePrefix(rest, "index=")) {
    const auto index = ParseNumber<int>(TakeValue(rest));
    if (!index) return std::nullopt;
    tag.SpriteIndex = *index;
  }
  return rest.empty() ? std::optional(tag) : std::nullopt;
}

std::optional<TextTag> ReadTag(std::string_view inside, float baseSize) {
  const bool closes = TakePrefix(inside, "/");
  if (inside == "b") return TextTag{Kind::Bold, closes};
  if (inside == "nobr") return TextTag{Kind::NoBreak, closes};
  // Line breaks and sprites have no closing form.
  if (closes) {
    if (inside == "color") return TextTag{Kind::Color, closes};
    if (inside == "size") return TextTag{Kind::Size, closes};
    return std::nullopt;
  }
  if (inside == "br") return TextTag{Kind::LineBreak};
  if (TakePrefix(inside, "color=")) return ReadColor(inside);
  if (TakePrefix(inside, "size=")) return ReadSize(inside, baseSize);
  if (TakePrefix(inside, "sprite")) return ReadSprite(inside);
  return std::nullopt;
}

}  // namespace

std::optional<TextTag> TakeTag(std::string_view& text, float baseSize) {
  const std::size_t end = text.substr(0, LongestTag).find('>');
  if (!text.starts_with('<') || end == text.npos) return std::nullopt;
  const auto tag = ReadTag(text.substr(1, end - 1), baseSize);
  if (tag) text.remove_prefix(end + 1);
  return tag;
}

}  // namespace Engine
