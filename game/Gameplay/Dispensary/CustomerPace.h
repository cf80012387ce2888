#pragma once

namespace Tovra {

struct DispensaryState;

// How the customers keep up with the dispensary's rate, so that the counter never caps it. Where they come
// faster than it serves, all of them hurry; where they come too fast to be told apart, one buys for several.
struct CustomerPace {
  // The spacing is that of the queue.
  CustomerPace(const DispensaryState& shop, float spacing, float frameSeconds);

  // Customers a second.
  float Rate = 0;
  // In seconds, between two figures.
  float LeastGap = 0;
  // In units a second, before the hurry.
  float WalkSpeed = 0;
  // By how much the customers' time runs faster; at least 1.
  float Hurry = 1;
};

}  // namespace Tovra
