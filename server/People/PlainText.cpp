/*
 * Cleans a text for others to see: it takes one character after another, skips the hidden ones and
 * copies the bytes of the rest until enough are counted.
 */
#include "server/People/PlainText.h"

#include <algorithm>
#include <utility>

#include "engine/Core/Utf8.h"

namespace Server {
namespace {

bool IsShown(char32_t character) {
  // Both ends belong to each range. Line breaks and tabs are among them, and so is the joiner
  // 0x200D, without which a joined emoji falls apart into its parts.
  constexpr std::pair<char32_t, char32_t> Hidden[] = {
      {0, 0x1F},        {0x7F, 0x9F},     {0xAD, 0xAD},       {0x34F, 0x34F},   {0x61C, 0x61C},
      {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180B, 0x180F},   {0x200B, 0x200F}, {0x2028, 0x202E},
      {0x2060, 0x206F}, {0x2800, 0x2800}, {0x3164, 0x3164},   {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF},
      {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFF}, {0xE0000, 0xE0FFF},
  };
  return std::ranges::none_of(
      Hidden, [&](const auto& range) { return range.first <= character && character <= range.second; });
}

}  // namespace

std::string PlainText(std::string_view text, std::size_t mostCharacters) {
  std::string plain;
  for (std::size_t count = 0; !text.empty() && count < mostCharacters;) {
    const std::string_view before = text;
    const char32_t character = Engine::TakeCharacter(text);
    // What is skipped does not count. With a limit of 3, "  ab c" gives "ab": the leading spaces
    // are passed over, "ab " fills the limit, and the loop below takes off the last space.
    if (!IsShown(character) || (character == ' ' && plain.empty())) continue;
    // TakeCharacter has shortened the text, so the difference in size is the character's length in
    // bytes.
    plain += before.substr(0, before.size() - text.size());
    count++;
  }
  while (plain.ends_with(' ')) plain.pop_back();
  return plain;
}

}  // namespace Server
