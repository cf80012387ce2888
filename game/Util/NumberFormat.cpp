/*
 * Writes amounts with a styled suffix and reads typed amounts back into numbers. Parse lowers the
 * case and removes spaces, splits the text after its last digit, and multiplies the number by the
 * factor FactorOf finds for the suffix.
 */
#include "game/Util/NumberFormat.h"

#include <algorithm>
#include <limits>

#include "engine/Core/ParseNumber.h"
#include "game/Util/ColorHelper.h"
#include "game/Util/Strings.h"

namespace Tovra::NumberFormat {
namespace {

// Expects lower case, as only the table's side is lowered here. An unknown or absent suffix counts
// as 1.
double FactorOf(std::string_view lowerCaseSuffix) {
  for (std::size_t power = 0; power < Engine::LetterNumbers::PowerCount; power++) {
    if (Strings::ToLower(Engine::LetterNumbers::SuffixOfPower(power)) == lowerCaseSuffix)
      return Engine::LetterNumbers::PowerOf1000(power);
  }
  return 1;
}

}  // namespace

std::string SuffixColoredSized(double value, std::string_view colorHex, int size) {
  return PrefixValue(value) + " <color=\"" + std::string(colorHex) + "\"><size=" + std::to_string(size) +
         ">" + SuffixOnly(value) + "</size></color>";
}

std::string SuffixColoredSized(double value, const Engine::Color& color, int size) {
  return SuffixColoredSized(value, ColorHelper::ColorToHex(color), size);
}

double Parse(std::string_view text) {
  const std::string compact = Strings::ReplaceAll(Strings::ToLower(Strings::Trim(text)), " ", "");
  // This also refuses a leading sign or point, as in "-5" or ".5".
  if (compact.empty() || !Strings::IsDigit(compact.front())) return std::numeric_limits<double>::quiet_NaN();

  // "1.5 K" is "1.5k" by now, which splits into "k" and 1.5.
  const std::string suffix = compact.substr(compact.find_last_of("0123456789") + 1);
  const double number = Engine::ParseNumber<double>(Strings::ReplaceAll(compact, suffix, "")).value_or(0);
  // No infinity may reach a balance.
  return std::min(number * FactorOf(suffix), std::numeric_limits<double>::max());
}

}  // namespace Tovra::NumberFormat
