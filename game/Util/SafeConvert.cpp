/*
 * Narrows doubles to int and adds ints, testing or clamping the value before the cast.
 */
#include "game/Util/SafeConvert.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

#include "engine/Core/NumberText.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra::SafeConvert {

bool ConvertToInt(double value, int& result) {
  const double whole = std::rint(value);
  // The rounded value is tested, since casting one out of range is undefined: 2147483647.4 fits,
  // while 2147483647.5 rounds up and does not. NaN fails both comparisons.
  const bool fits = whole >= std::numeric_limits<int>::min() && whole <= std::numeric_limits<int>::max();
  result = fits ? static_cast<int>(whole) : 0;
  if (!fits)
    Quelmar::Dev::LogError("Exception on convert " + Engine::ShortestText(value) +
                           " does not fit a 32-bit integer");
  return fits;
}

int ToInt(double value) {
  int result = 0;
  ConvertToInt(value, result);
  return result;
}

int SaturatingAdd(int first, int second) {
  // The sum of two ints fits in 64 bits, so the clamp sees the true result: 2147483647 + 1 gives
  // 2147483647.
  return static_cast<int>(std::clamp<std::int64_t>(
      std::int64_t{first} + second, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

}  // namespace Tovra::SafeConvert
