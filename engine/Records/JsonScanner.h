#pragma once

#include <string>
#include <string_view>

namespace Engine::Json {

// Takes a JSON text apart, token by token. Besides the standard's numbers it knows NaN, Inf and Infinity.
// Whatever does not fit is refused with a Fault.
class Scanner {
 public:
  struct Fault {
    const char* Reason = nullptr;
  };

  explicit Scanner(std::string_view text) : _text(text), _next(_text.data()) {}
  Scanner(const Scanner&) = delete;
  Scanner& operator=(const Scanner&) = delete;

  std::size_t Offset() const { return static_cast<std::size_t>(_next - _text.data()); }

  // The first character of the next token; a zero at the end.
  char Peek() {
    while (*_next == ' ' || *_next == '\n' || *_next == '\t' || *_next == '\r') ++_next;
    return *_next;
  }
  bool Take(char sign) {
    if (Peek() != sign) return false;
    ++_next;
    return true;
  }
  void Require(char sign, const char* reason) {
    if (!Take(sign)) throw Fault{reason};
  }
  bool TakeWord(std::string_view word);
  // Only where exactly this text in quotes, which needs no escapes, comes at once.
  bool TakeString(std::string_view expected) {
    char* end = _next;
    if (*end++ != '"') return false;
    for (const char character : expected) {
      if (*end++ != character) return false;
    }
    if (*end++ != '"') return false;
    _next = end;
    return true;
  }
  // What these two answer lasts as long as the scanner.
  std::string_view TakeNumber();
  std::string_view TakeString() {
    Require('"', "expected a text in quotes");
    char* const start = _next;
    char* end = start;
    while (*end != '"' && *end != '\\' && static_cast<unsigned char>(*end) >= ' ') ++end;
    _next = end;
    if (*end != '"') end = ResolveEscapes();
    ++_next;
    return {start, end};
  }

 private:
  // In place, up to the closing quote. Answers the new end of the text.
  char* ResolveEscapes();
  char32_t TakeEscapedCharacter();
  char32_t TakeFourHexDigits();
  char* PastDigits(char* digits);

  // A copy, for its closing zero and for the escapes to be resolved in.
  std::string _text;
  char* _next;
};

}  // namespace Engine::Json
