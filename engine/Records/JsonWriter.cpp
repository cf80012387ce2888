/*
 * Builds JSON in place in the caller's string, whose size runs ahead of the _length characters
 * that count. A value asks Room for the most it can need, writes through the bare pointer and
 * hands its end to EndValue, which sets the comma and the new length. Until the destructor cuts
 * the string to size, it holds leftovers behind the written part.
 */
#include "engine/Records/JsonWriter.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>

// Every value is followed by a comma, which a closing bracket or the end of the text takes back.
namespace Engine {
namespace {

constexpr std::size_t LongestNumber = 32;
constexpr std::size_t LongestEscape = 6;
constexpr std::size_t GrowthStep = 4096;

bool NeedsEscape(unsigned char character) { return character < ' ' || character == '"' || character == '\\'; }

char* WriteEscape(char* at, unsigned char character) {
  constexpr std::string_view Meant = "\"\\\b\f\n\r\t";
  constexpr std::string_view Spelled = "\"\\bfnrt";
  constexpr std::string_view Digits = "0123456789abcdef";
  *at++ = '\\';
  // Both lists have the same order: a newline is at 4 in Meant, and 4 in Spelled is the n.
  if (const std::size_t known = Meant.find(static_cast<char>(character)); known != Meant.npos) {
    *at++ = Spelled[known];
    return at;
  }
  return std::ranges::copy(std::array{'u', '0', '0', Digits[character / 16], Digits[character % 16]}, at).out;
}

}  // namespace

JsonWriter::JsonWriter(std::string& text) : _text(text) {}

JsonWriter::~JsonWriter() { _text.resize(_length > 0 ? _length - 1 : 0); }

void JsonWriter::Null() { Raw("null"); }

void JsonWriter::Bool(bool truth) { Raw(truth ? "true" : "false"); }

void JsonWriter::Number(std::int64_t number) {
  char* at = Room(LongestNumber);
  EndValue(std::to_chars(at, at + LongestNumber, number).ptr);
}

void JsonWriter::Number(float number) { WriteReal(number); }

void JsonWriter::Number(double number) { WriteReal(number); }

void JsonWriter::String(std::string_view text) {
  // Only a long text repays the count that spares it most of that room.
  const std::size_t escapes = text.size() < GrowthStep
                                  ? text.size()
                                  : static_cast<std::size_t>(std::ranges::count_if(text, NeedsEscape));
  // An escape makes up to six characters of one, which is five more, and the quotes take two. A
  // text of 10 asks for 10 + 10 * 5 + 2 = 62.
  char* at = Room(text.size() + escapes * (LongestEscape - 1) + 2);
  *at++ = '"';
  for (const unsigned char character : text) {
    if (NeedsEscape(character)) [[unlikely]] {
      at = WriteEscape(at, character);
    } else {
      *at++ = static_cast<char>(character);
    }
  }
  *at++ = '"';
  EndValue(at);
}

void JsonWriter::Raw(std::string_view json) { EndValue(std::ranges::copy(json, Room(json.size())).out); }

void JsonWriter::BeginObject() { Open('{'); }

void JsonWriter::Key(std::string_view key) {
  String(key);
  // String has left a comma at the end. It turns into the colon, and the next value completes the
  // pair.
  _text[_length - 1] = ':';
}

void JsonWriter::Key(std::int64_t key) {
  char digits[LongestNumber];
  Key(std::string_view(digits, std::to_chars(digits, std::end(digits), key).ptr));
}

void JsonWriter::EndObject() { Close('}'); }

void JsonWriter::BeginArray() { Open('['); }

void JsonWriter::EndArray() { Close(']'); }

char* JsonWriter::Room(std::size_t size) {
  // The one on top is for the comma that EndValue puts behind the value.
  const std::size_t needed = _length + size + 1;
  if (needed > _text.size()) [[unlikely]] {
    // Resizing fills the new characters with zeros, so memory that is already there is taken up in
    // steps: with 10000 reserved, a need of 6 gives a size of 4102. Beyond the capacity just the
    // need is asked for. The string may move here, which ends every pointer from an earlier call.
    _text.resize(std::max(needed, std::min(needed + GrowthStep, _text.capacity())));
  }
  return _text.data() + _length;
}

void JsonWriter::EndValue(char* end) {
  *end = ',';
  _length = static_cast<std::size_t>(end + 1 - _text.data());
}

void JsonWriter::Open(char bracket) {
  *Room(1) = bracket;
  // No comma follows an opening bracket, so the first member comes right after it.
  ++_length;
}

void JsonWriter::Close(char bracket) {
  // An empty object or array ends in its opening bracket, which has to stay.
  if (_text[_length - 1] == ',') --_length;
  char* at = Room(1);
  *at = bracket;
  EndValue(at + 1);
}

template <class Real>
void JsonWriter::WriteReal(Real number) {
  constexpr Real Largest = std::numeric_limits<Real>::max();
  // NaN is sorted out first because clamp would let it through.
  const Real finite = std::isnan(number) ? 0 : std::clamp(number, -Largest, Largest);
  // The shortest form of a double has at most 24 characters, which leaves room for the ".0" below.
  char* start = Room(LongestNumber);
  char* end = std::to_chars(start, start + LongestNumber, finite).ptr;
  // Other readers take a number without a point for an integer, and refuse one beyond 64 bits.
  if (std::none_of(start, end, [](char character) { return character == '.' || character == 'e'; })) {
    *end++ = '.';
    *end++ = '0';
  }
  EndValue(end);
}

}  // namespace Engine
