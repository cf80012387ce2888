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
  std::string text = Engine::FixedText(value, 2);
  while (text.ends_with('0')) text.pop_back();
  if (text.ends_with('.')) text.pop_back();
  return text == "-0" ? "0" : text;
}

double Round(double value, int decimals) {
  // From here on a double has no decimals, and scaling it could overflow.
  constexpr double Whole = 1e16;
  if (std::abs(value) >= Whole) return value;
  const double scale = std::pow(10.0, std::clamp(decimals, 0, std::numeric_limits<double>::digits10));
  return std::rint(value * scale) / scale;
}

}  // namespace Tovra::EngineExtensions
