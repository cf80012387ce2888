#include "game/Util/NumberFormat.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/Core/NumberText.h"
#include "engine/Core/ParseNumber.h"
#include "game/Util/ColorHelper.h"
#include "game/Util/Strings.h"

namespace Tovra::NumberFormat {
namespace {

constexpr std::string_view singleLetters = "KMBTQ";
constexpr std::string_view alphabet = "abcdefghijklmnopqrstuvwxyz";
constexpr char space = ' ';

constexpr std::size_t PowerCount = std::numeric_limits<double>::max_exponent10 / 3 + 1;

// Read from text, since multiplying or dividing step by step drifts off the larger powers: a price of
// exactly 1e93 would show as 1000 of the suffix before.
const std::array<double, PowerCount>& PowersOf1000() {
  static const auto powers = [] {
    std::array<double, PowerCount> table{};
    for (std::size_t power = 0; power < PowerCount; power++) {
      table[power] = Engine::ParseNumber<double>("1e" + std::to_string(3 * power)).value();
    }
    return table;
  }();
  return powers;
}

// 0 for anything below 1000.
std::size_t PowerOf(double value) {
  const auto& powers = PowersOf1000();
  return value >= 1000 ? std::upper_bound(powers.begin(), powers.end(), value) - powers.begin() - 1 : 0;
}

std::string SuffixOf(std::size_t power) {
  if (power == 0) return {};
  if (power <= singleLetters.size()) return {singleLetters[power - 1]};
  const std::size_t pair = power - singleLetters.size() - 1;
  return {alphabet[pair / alphabet.size()], alphabet[pair % alphabet.size()]};
}

double FactorOf(std::string_view lowerCaseSuffix) {
  for (std::size_t power = 0; power < PowerCount; power++) {
    if (Strings::ToLower(SuffixOf(power)) == lowerCaseSuffix) return PowersOf1000()[power];
  }
  return 1;
}

}  // namespace

std::string LetterSuffix(double value, int precision, bool addSpace, double modifiedMinimum) {
  std::string text = PrefixValue(value, precision, modifiedMinimum);
  if (addSpace && value >= modifiedMinimum) text += space;
  text += SuffixOnly(value, modifiedMinimum);
  return text;
}

std::string PrefixValue(double value, int precision, double modifiedMinimum) {
  if (value <= 0.99) return "0";
  if (value < modifiedMinimum) return Engine::FixedText(std::trunc(value), 0);
  const std::size_t power = PowerOf(value);
  std::string text = Engine::FixedText(value / PowersOf1000()[power], power == 0 ? 0 : precision);
  if (text.ends_with(".00")) text.resize(text.size() - 3);
  return text;
}

std::string SuffixOnly(double value, double modifiedMinimum) {
  if (value == std::numeric_limits<double>::infinity()) return "NaN";
  return value < modifiedMinimum ? std::string() : SuffixOf(PowerOf(value));
}

std::string SuffixColoredSized(double value, std::string_view colorHex, int size) {
  return PrefixValue(value) + space + "<color=\"" + std::string(colorHex) +
         "\"><size=" + std::to_string(size) + ">" + SuffixOnly(value) + "</size></color>";
}

std::string SuffixColoredSized(double value, const Engine::Color& color, int size) {
  return SuffixColoredSized(value, ColorHelper::ColorToHex(color), size);
}

double Parse(std::string_view text) {
  const std::string compact = Strings::ReplaceAll(Strings::ToLower(Strings::Trim(text)), " ", "");
  if (compact.empty() || !Strings::IsDigit(compact.front())) return std::numeric_limits<double>::quiet_NaN();

  const std::string suffix = compact.substr(compact.find_last_of("0123456789") + 1);
  const double number = Engine::ParseNumber<double>(Strings::ReplaceAll(compact, suffix, "")).value_or(0);
  // No infinity may reach a balance.
  return std::min(number * FactorOf(suffix), std::numeric_limits<double>::max());
}

}  // namespace Tovra::NumberFormat
