/*
 * Turns starting cases into damaged JSON texts by editing them as plain strings, without parsing
 * them. Next copies a case and applies one or more mutations picked at random; these find their
 * targets through AnyStretch, which ignores the syntax, or AnyValue, which follows brackets and
 * quotes. All chance comes from the one generator behind Below, so adding, dropping or reordering
 * a draw changes the texts that a seed yields from there on.
 */
#include "tools/fuzz/Mutator.h"

#include <algorithm>

namespace Tools {
namespace {

constexpr std::string_view OddValues[] = {
    "null",        "true",        "[]",          "{}",          "[null]",   R"({"":null})",
    "0",           "-0",          "-0.0",        "-1",          "0.1",      "NaN",
    "-Infinity",   R"("")",       R"("NaN")",    R"("7")",      R"("[1,")", R"("[1,2]")",
    R"("\u0000")", R"("\ud800")", R"("\udc00")", "\"\xff\xc3\""};

// Each lies at an edge of one of the types of numbers.
constexpr std::string_view HugeNumbers[] = {"2147483647",
                                            "2147483648",
                                            "-2147483648",
                                            "-2147483649",
                                            "9007199254740993",
                                            "9223372036854775807",
                                            "9223372036854775808",
                                            "-9223372036854775808",
                                            "18446744073709551616",
                                            "3.4028235e38",
                                            "3.5e38",
                                            "1e-46",
                                            "1.7976931348623157e308",
                                            "1.8e308",
                                            "5e-324",
                                            "1e-400",
                                            "1e99999999999",
                                            "0e999"};

// Where the value that begins there ends, as far as brackets and quotes tell.
std::size_t EndOfValue(std::string_view text, std::size_t at) {
  // From the [ in {"a":[1,2],"b":3} the depth goes to 1, the comma inside is passed over, ] brings
  // it back to 0, and the comma after it ends the value.
  int depth = 0;
  bool isInString = false;
  for (; at < text.size(); at++) {
    const char letter = text[at];
    if (letter == '"') isInString = !isInString;
    if (isInString) {
      // Skips the escaped letter, or the quote in \" would end the string too early.
      if (letter == '\\') at++;
    } else if (letter == '[' || letter == '{') {
      // A closing bracket met at depth 0 belongs to whatever encloses the value, so it ends the
      // value and is not part of it.
      depth++;
    } else if (letter == ']' || letter == '}' ? depth-- == 0 : letter == ',' && depth == 0) {
      return at;
    }
  }
  return text.size();
}

}  // namespace

Mutator::Mutator(std::vector<std::string> startingCases, std::uint64_t seed)
    : _startingCases(std::move(startingCases)), _random(seed) {}

std::string Mutator::Next() {
  // Those that leave the text well formed come more often, as they reach further into the reader.
  static constexpr void (Mutator::*Mutations[])(std::string&) = {
      &Mutator::Cut,          &Mutator::Splice,      &Mutator::Flip,          &Mutator::Flip,
      &Mutator::DuplicateKey, &Mutator::BorrowValue, &Mutator::BorrowValue,   &Mutator::PutOddValue,
      &Mutator::PutOddValue,  &Mutator::PutOddValue, &Mutator::PutHugeNumber, &Mutator::PutHugeNumber,
      &Mutator::Nest};
  std::string text = AnyCase();
  // One mutation is certain and each further one has a chance of one in three, which makes one and
  // a half on average.
  do {
    (this->*Mutations[Below(std::size(Mutations))])(text);
  } while (Below(3) == 0);
  return text;
}

void Mutator::Cut(std::string& text) {
  const Stretch stretch = AnyStretch(text);
  // One time in four all the rest goes, as in a file that breaks off; otherwise 40 letters at
  // most.
  text.erase(stretch.Start, Below(4) == 0 ? text.npos : stretch.Length);
}

void Mutator::Splice(std::string& text) {
  const std::string& other = AnyCase();
  const Stretch stretch = AnyStretch(other);
  // The + 1 lets the piece also land behind the last letter.
  text.insert(Below(text.size() + 1), other, stretch.Start, stretch.Length);
}

void Mutator::Flip(std::string& text) {
  if (text.empty()) return;
  char& letter = text[Below(text.size())];
  // Flips one bit of one byte: the lowest turns 0 into 1, the highest leaves ASCII and can break
  // the UTF-8.
  letter = static_cast<char>(letter ^ (1 << Below(8)));
}

void Mutator::DuplicateKey(std::string& text) {
  const Stretch value = AnyValue(text);
  // Without a key before the value, an element of a list is repeated.
  const std::size_t before = text.find_last_of("{[,", value.Start - 1);
  // At Start 0 the subtraction above wraps around and the search covers the whole text, so its
  // result must not be used.
  if (value.Start == 0 || before == text.npos) return;
  const std::size_t end = value.Start + value.Length;
  // In {"a":1} the value ends at 6 and the bracket before the key is at 0, so "a":1 is copied
  // behind a comma: {"a":1,"a":1}.
  text.insert(end, ',' + text.substr(before + 1, end - before - 1));
}

void Mutator::BorrowValue(std::string& text) {
  const std::string& other = Below(2) == 0 ? text : AnyCase();
  const Stretch value = AnyValue(other);
  // The substring is a copy, which matters when the text borrows from itself: the replacement must
  // not read from what it overwrites.
  ReplaceAnyValue(text, other.substr(value.Start, value.Length));
}

void Mutator::PutOddValue(std::string& text) {
  ReplaceAnyValue(text, OddValues[Below(std::size(OddValues))]);
}

void Mutator::PutHugeNumber(std::string& text) {
  // Up to 400 nines, while a double ends at 309 digits.
  if (Below(8) == 0) return ReplaceAnyValue(text, std::string(1 + Below(400), '9'));
  ReplaceAnyValue(text, HugeNumbers[Below(std::size(HugeNumbers))]);
}

void Mutator::Nest(std::string& text) {
  // Mostly depths of up to 150, and one time in 16 a depth that strains a recursive reader's
  // stack.
  const std::size_t depth = Below(16) == 0 ? 10'000 : 1 + Below(150);
  const bool isList = Below(2) == 0;
  std::string nest;
  for (std::size_t level = 0; level < depth; level++) nest += isList ? "[" : R"({"a":)";
  ReplaceAnyValue(text, nest + '1' + std::string(depth, isList ? ']' : '}'));
}

// Callers index with the result, so it has to stay below the limit.
std::size_t Mutator::Below(std::size_t limit) { return _random.Range(0, static_cast<int>(limit)); }

Mutator::Stretch Mutator::AnyStretch(std::string_view text) {
  const std::size_t start = Below(text.size());
  return {start, std::min(1 + Below(40), text.size() - start)};
}

// The value of a key or the first of a list; failing that, the whole text.
Mutator::Stretch Mutator::AnyValue(std::string_view text) {
  const std::size_t mark = text.find_last_of(":[", Below(text.size()));
  const std::size_t start = mark == text.npos ? 0 : mark + 1;
  // In an empty list the value has length 0, and replacing it inserts: [] becomes [null].
  return {start, EndOfValue(text, start) - start};
}

void Mutator::ReplaceAnyValue(std::string& text, std::string_view value) {
  const Stretch old = AnyValue(text);
  text.replace(old.Start, old.Length, value);
}

}  // namespace Tools
