#pragma once

#include <limits>

namespace Tovra {

// What is negative or no number earns nothing, and what overflows earns the most that can be counted.
constexpr double SoundRate(double rate) {
  constexpr double Most = std::numeric_limits<double>::max();
  return rate > Most ? Most : rate > 0 ? rate : 0;
}

}  // namespace Tovra
