/*
 * Decodes one UTF-8 character at a time and always takes at least one byte, so a loop over
 * malformed text still ends.
 */
#include "engine/Core/Utf8.h"

#include <bit>

namespace Engine {

char32_t TakeCharacter(std::string_view& text) {
  const auto lead = static_cast<unsigned char>(text.front());
  text.remove_prefix(1);
  // The leading ones give the length: 0xE2 has three. A single one marks a continuation byte,
  // which cannot start a character.
  const int length = std::countl_one(lead);
  if (length == 0) return lead;
  if (length == 1 || length > 4) return ReplacementCharacter;

  char32_t character = lead & (0x7F >> length);
  for (int taken = 1; taken < length; taken++) {
    // The unfitting byte stays in the text, as it may start the next character.
    if (text.empty() || (text.front() & 0xC0) != 0x80) return ReplacementCharacter;
    character = character << 6 | (text.front() & 0x3F);
    text.remove_prefix(1);
  }
  // Refuses overlong forms, such as 0xC0 0x80 for 0.
  constexpr char32_t SmallestOfLength[] = {0, 0, 0x80, 0x800, 0x10000};
  const bool isSurrogate = character >= 0xD800 && character <= 0xDFFF;
  const bool isValid = character >= SmallestOfLength[length] && character <= 0x10FFFF && !isSurrogate;
  return isValid ? character : ReplacementCharacter;
}

}  // namespace Engine
