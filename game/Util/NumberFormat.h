#pragma once

#include <string>
#include <string_view>

#include "engine/Forward.h"

// Amounts as a short value and a suffix: K, M, B, T and Q for the first five powers of 1000, then aa, ab and
// so on. An amount below modifiedMinimum is written in full. Any thread may call these.
namespace Tovra::NumberFormat {

inline constexpr double NoMinimum = -1;

// "1.23 K". The blank also follows an amount that has no suffix.
std::string LetterSuffix(double value, int precision = 2, bool addSpace = true,
                         double modifiedMinimum = NoMinimum);
// "1.23"
std::string PrefixValue(double value, int precision = 2, double modifiedMinimum = NoMinimum);
// "K"
std::string SuffixOnly(double value, double modifiedMinimum = NoMinimum);

// Rich text whose suffix has a colour and a size of its own.
std::string SuffixColoredSized(double value, std::string_view colorHex, int size);
std::string SuffixColoredSized(double value, const Engine::Color& color, int size);

// Reads "1.5 K" or "3aa". Not a number unless the text starts with a digit; 0 when its number is malformed.
double Parse(std::string_view text);

}  // namespace Tovra::NumberFormat
