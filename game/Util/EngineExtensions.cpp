/*
 * Writes amounts as short texts, rounds numbers and tells whether an object is its parent's last
 * child. The suffix texts come from NumberFormat; only small values are written out here.
 */
#include "game/Util/EngineExtensions.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/Core/NumberText.h"
#include "engine/Scene/SceneObject.h"

namespace Tovra::EngineExtensions {

std::string Readable(double value, int precision, bool addSpace, double modifiedMinimum) {
  return NumberFormat::LetterSuffix(value, precision, addSpace, modifiedMinimum);
}

std::string ReadableWithDecimals(double value, int precision, bool addSpace, double modifiedMinimum) {
  if (value > 100) return Readable(value, precision, addSpace, modifiedMinimum);
  // Two decimals are there to begin with, so the trimming stops at the point: "12.50" becomes
  // "12.5" and "100.00" becomes "100".
  std::string text = Engine::FixedText(value, 2);
  while (text.ends_with('0')) text.pop_back();
  if (text.ends_with('.')) text.pop_back();
  // A tiny negative such as -0.001 is trimmed to "-0", which must not show a sign.
  return text == "-0" ? "0" : text;
}

std::string SuffixOnly(double value, int /*precision*/, bool /*addSpace*/, double modifiedMinimum) {
  return NumberFormat::SuffixOnly(value, modifiedMinimum);
}

double Round(double value, int decimals) {
  // From here on a double has no decimals, and scaling it could overflow.
  constexpr double Whole = 1e16;
  if (std::abs(value) >= Whole) return value;
  // Negative decimals count as 0, and more than 15 as 15.
  const double scale = std::pow(10.0, std::clamp(decimals, 0, std::numeric_limits<double>::digits10));
  return std::rint(value * scale) / scale;
}

int RoundToNearest(int number, int nearest) {
  if (nearest == 0) return number;
  // With a nearest of 10, 25 gives 2.5 multiples, rounded to 2, hence 20; 35 gives 40. The product
  // stays a double until clamped, because casting one outside the range of int is undefined.
  const double multiples = std::rint(static_cast<float>(number) / static_cast<float>(nearest));
  return static_cast<int>(std::clamp<double>(multiples * nearest, std::numeric_limits<int>::min(),
                                             std::numeric_limits<int>::max()));
}

bool IsLastSibling(const Engine::SceneObject& object) {
  const Engine::Ref<Engine::SceneObject> parent = object.Parent();
  return parent && &parent->Child(parent->ChildCount() - 1) == &object;
}

}  // namespace Tovra::EngineExtensions
