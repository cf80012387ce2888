/*
 * Formats numbers through std::to_chars, which ignores the locale, into a buffer on the stack.
 */
#include "engine/Core/NumberText.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace Engine {
namespace {

constexpr int MostDecimals = std::numeric_limits<double>::digits10;
constexpr int MostWholeDigits = std::numeric_limits<double>::max_exponent10 + 1;
constexpr int SignAndPoint = 2;

template <class... Format>
std::string Write(double value, Format... format) {
  if (!std::isfinite(value)) return "NaN";
  // Room for the longest fixed text: 309 whole digits, 15 decimals, a sign and a point, 326
  // characters.
  char text[MostWholeDigits + MostDecimals + SignAndPoint];
  return {text, std::to_chars(text, std::end(text), value, format...).ptr};
}

}  // namespace

std::string FixedText(double value, int decimals) {
  return Write(value, std::chars_format::fixed, std::clamp(decimals, 0, MostDecimals));
}

// As a double, 0.1f is 0.10000000149; seven digits bring it back to "0.1".
std::string FloatText(float value) { return Write(value, std::chars_format::general, 7); }

std::string ShortestText(double value) { return Write(value); }

}  // namespace Engine
