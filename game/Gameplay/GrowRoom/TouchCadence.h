#pragma once

#include <limits>

namespace Tovra {

// Lets through no more touches a second than the grow room allows.
class TouchCadence {
 public:
  // In game seconds, since the last one that was let through.
  double TimeSinceTouch() const;
  bool Accept();

 private:
  double _lastTouchTime = std::numeric_limits<float>::lowest();
  double _nextTouchTime = std::numeric_limits<float>::lowest();
};

}  // namespace Tovra
