#pragma once

#include <cstddef>
#include <limits>
#include <string>

// Amounts as a short value and a suffix: K, M, B, T and Q for the first five powers of 1000, then aa, ab and
// so on. An amount below modifiedMinimum is written in full. Any thread may call these.
namespace Engine::LetterNumbers {

inline constexpr double NoMinimum = -1;

// "1.23 K". The blank also follows an amount that has no suffix.
std::string LetterSuffix(double value, int precision = 2, bool addSpace = true,
                         double modifiedMinimum = NoMinimum);
// "1.23"
std::string PrefixValue(double value, int precision = 2, double modifiedMinimum = NoMinimum);
// "K"
std::string SuffixOnly(double value, double modifiedMinimum = NoMinimum);

// The powers of 1000 that a number can have, and what stands for each.
inline constexpr std::size_t PowerCount = std::numeric_limits<double>::max_exponent10 / 3 + 1;
double PowerOf1000(std::size_t power);
std::string SuffixOfPower(std::size_t power);

}  // namespace Engine::LetterNumbers
