#pragma once

#include "engine/Core/Event.h"

namespace Bench {

// Counts what the current location's floor gets through from now on, beside what its rates promise.
class LineMeter {
 public:
  LineMeter();

  // After every frame.
  void Step();

  // Into the tables' baskets.
  double Trimmed() const;
  // In the baskets, the bin and the dispensary.
  static double InBaskets();
  static double InBin();
  static double InStock();

  double Seconds = 0;
  double Cash = 0;
  // The displayed rate over that time.
  double Promised = 0;
  int Sales = 0;

 private:
  double _trimmedBefore = 0;
  Engine::Lifetime _lifetime;
};

}  // namespace Bench
