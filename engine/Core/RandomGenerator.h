#pragma once

#include <cstdint>

namespace Engine {

// A sequence of random numbers that its seed alone decides, alike on every platform. Not for secrets.
class RandomGenerator {
 public:
  explicit RandomGenerator(std::uint64_t seed) : _state(seed) {}

  // Another sequence each time.
  static RandomGenerator Unpredictable();

  // From the minimum up to, not including, the maximum; the minimum when that leaves nothing.
  int Range(int minimum, int maximum);
  // Both ends are possible, and they may come in either order.
  float Range(float minimum, float maximum);
  // From 0 up to, not including, 1.
  double Value();

 private:
  std::uint64_t NextBits();

  std::uint64_t _state;
};

}  // namespace Engine
