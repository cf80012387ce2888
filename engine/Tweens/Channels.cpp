/*
 * Adds and blends values channel by channel, in double precision.
 */
#include "engine/Tweens/Channels.h"

#include <cmath>

namespace Engine {

Channels Channels::operator+(const Channels& other) const {
  Channels sum;
  for (std::size_t i = 0; i < Values.size(); ++i) sum.Values[i] = Values[i] + other.Values[i];
  return sum;
}

Channels Channels::Towards(const Channels& other, double share) const {
  Channels between;
  // A share outside 0 to 1 runs past the ends: from 2 to 4, 1.5 gives 5.
  for (std::size_t i = 0; i < Values.size(); ++i)
    between.Values[i] = std::lerp(Values[i], other.Values[i], share);
  return between;
}

}  // namespace Engine
