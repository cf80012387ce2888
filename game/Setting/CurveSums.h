#pragma once

#include <span>
#include <vector>

#include "game/Setting/CurveSetting.h"

namespace Tovra {

// Sums a price curve over any run of levels from kept sums of 1, 2, 4 and more levels. Nothing is ever
// subtracted, so a run's sum is as exact as if it were added up level by level, whatever lies around it.
class CurveSums {
 public:
  static constexpr int HighestLevel = (1 << 20) - 1;

  // The curve must outlive it.
  explicit CurveSums(std::span<const CurveSetting> curve) : _curve(curve) {}

  bool IsOf(std::span<const CurveSetting> curve) const { return curve.data() == _curve.data(); }
  // Both ends included. Infinite where a level is out of range, or its price negative or no number.
  double Sum(int first, int last);

 private:
  void Cover(int level);

  std::span<const CurveSetting> _curve;
  // The second half holds the levels from 0 on, and place n of the first the sum of places 2n and 2n + 1.
  std::vector<double> _sums;
};

}  // namespace Tovra
