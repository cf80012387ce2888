#include "engine/Records/JsonScanner.h"

#include <charconv>
#include <cstdint>
#include <cstring>

namespace Engine::Json {
namespace {

bool IsDigit(char character) { return character >= '0' && character <= '9'; }

char* WriteUtf8(char32_t character, char* out) {
  const int following = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
  constexpr unsigned Leads[] = {0, 0xc0, 0xe0, 0xf0};
  *out++ = static_cast<char>(Leads[following] | character >> 6 * following);
  for (int left = following - 1; left >= 0; --left)
    *out++ = static_cast<char>(0x80 | (character >> 6 * left & 0x3f));
  return out;
}

}  // namespace

bool Scanner::TakeWord(std::string_view word) {
  if (std::strncmp(_next, word.data(), word.size()) != 0) return false;
  _next += word.size();
  return true;
}

std::string_view Scanner::TakeNumber() {
  char* const start = _next;
  char* end = *start == '-' ? start + 1 : start;
  if (!IsDigit(*end)) {
    _next = end;
    if (!TakeWord("NaN") && !TakeWord("Infinity") && !TakeWord("Inf")) throw Fault{"expected a value"};
    return {start, _next};
  }
  end = *end == '0' ? end + 1 : PastDigits(end);
  if (*end == '.') end = PastDigits(end + 1);
  if (*end == 'e' || *end == 'E') {
    ++end;
    if (*end == '+' || *end == '-') ++end;
    end = PastDigits(end);
  }
  _next = end;
  return {start, end};
}

char* Scanner::ResolveEscapes() {
  char* end = _next;
  while (*_next != '"') {
    if (static_cast<unsigned char>(*_next) < ' ') throw Fault{"a text lacks its closing quote"};
    const char character = *_next++;
    if (character == '\\') {
      end = WriteUtf8(TakeEscapedCharacter(), end);
    } else {
      *end++ = character;
    }
  }
  return end;
}

char32_t Scanner::TakeEscapedCharacter() {
  constexpr std::string_view Letters = "\"\\/bfnrt";
  constexpr std::string_view Meanings = "\"\\/\b\f\n\r\t";
  if (const std::size_t known = Letters.find(*_next); known != std::string_view::npos) {
    ++_next;
    return static_cast<char32_t>(Meanings[known]);
  }
  if (!TakeWord("u")) throw Fault{"an unknown escape"};
  const char32_t first = TakeFourHexDigits();
  if (first < 0xd800 || first > 0xdbff) return first;
  const char32_t second = TakeWord("\\u") ? TakeFourHexDigits() : 0;
  if (second < 0xdc00 || second > 0xdfff) throw Fault{"half of a surrogate pair"};
  return 0x10000 + ((first - 0xd800) << 10) + (second - 0xdc00);
}

char32_t Scanner::TakeFourHexDigits() {
  std::uint16_t value = 0;
  if (std::from_chars(_next, _next + strnlen(_next, 4), value, 16).ptr - _next != 4) {
    throw Fault{"an escape needs four hexadecimal digits"};
  }
  _next += 4;
  return value;
}

char* Scanner::PastDigits(char* digits) {
  if (!IsDigit(*digits)) {
    _next = digits;
    throw Fault{"a number lacks digits"};
  }
  while (IsDigit(*digits)) ++digits;
  return digits;
}

}  // namespace Engine::Json
