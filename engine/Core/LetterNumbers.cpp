/*
 * Scales an amount down by the highest power of 1000 it reaches and names that power by a suffix.
 * The number and the suffix each find the power through PowerIn, so the two halves agree. The
 * table behind it is filled once, on first use, and only read afterwards.
 */
#include "engine/Core/LetterNumbers.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string_view>

#include "engine/Core/NumberText.h"
#include "engine/Core/ParseNumber.h"

namespace Engine::LetterNumbers {
namespace {

constexpr std::string_view SingleLetters = "KMBTQ";
constexpr std::string_view Alphabet = "abcdefghijklmnopqrstuvwxyz";

// Read from text, since multiplying or dividing step by step drifts off the larger powers: a price of
// exactly 1e93 would show as 1000 of the suffix before.
const std::array<double, PowerCount>& PowersOf1000() {
  static const auto powers = [] {
    std::array<double, PowerCount> table{};
    for (std::size_t power = 0; power < PowerCount; power++) {
      table[power] = ParseNumber<double>("1e" + std::to_string(3 * power)).value();
    }
    return table;
  }();
  return powers;
}

// 0 for anything below 1000.
std::size_t PowerIn(double value) {
  const auto& powers = PowersOf1000();
  // The first power above the value is one past the wanted one: for 1,500,000 that is 1e9 at index
  // 3, so the result is 2, an M. Exactly 1000 gives 1.
  return value >= 1000 ? std::upper_bound(powers.begin(), powers.end(), value) - powers.begin() - 1 : 0;
}

}  // namespace

double PowerOf1000(std::size_t power) { return PowersOf1000().at(power); }

std::string SuffixOfPower(std::size_t power) {
  if (power == 0) return {};
  if (power <= SingleLetters.size()) return {SingleLetters[power - 1]};
  // The two letters count in base 26: power 6 is pair 0, "aa", and power 32 is pair 26, "ba".
  const std::size_t pair = power - SingleLetters.size() - 1;
  return {Alphabet[pair / Alphabet.size()], Alphabet[pair % Alphabet.size()]};
}

std::string LetterSuffix(double value, int precision, bool addSpace, double modifiedMinimum) {
  std::string text = PrefixValue(value, precision, modifiedMinimum);
  if (addSpace && value >= modifiedMinimum) text += ' ';
  text += SuffixOnly(value, modifiedMinimum);
  return text;
}

std::string PrefixValue(double value, int precision, double modifiedMinimum) {
  if (value <= 0.99) return "0";
  // Cut rather than rounded, so 1234.9 under a minimum of 10000 reads "1234".
  if (value < modifiedMinimum) return FixedText(std::trunc(value), 0);
  const std::size_t power = PowerIn(value);
  std::string text = FixedText(value / PowersOf1000()[power], power == 0 ? 0 : precision);
  // Only an exact ".00" goes: 2000 at two decimals becomes "2", while 1500 stays "1.50".
  if (text.ends_with(".00")) text.resize(text.size() - 3);
  return text;
}

std::string SuffixOnly(double value, double modifiedMinimum) {
  if (value == std::numeric_limits<double>::infinity()) return "NaN";
  return value < modifiedMinimum ? std::string() : SuffixOfPower(PowerIn(value));
}

}  // namespace Engine::LetterNumbers
