#include "engine/Core/RandomGenerator.h"

#include <cmath>
#include <limits>
#include <random>

namespace Engine {

RandomGenerator RandomGenerator::Unpredictable() {
  std::random_device device;
  return RandomGenerator(std::uniform_int_distribution<std::uint64_t>()(device));
}

int RandomGenerator::Range(int minimum, int maximum) {
  if (maximum <= minimum) return minimum;
  const auto count = static_cast<std::uint64_t>(std::int64_t{maximum} - minimum);
  // From 64 bits the remainder favours no result by more than one part in four billion.
  return static_cast<int>(minimum + static_cast<std::int64_t>(NextBits() % count));
}

float RandomGenerator::Range(float minimum, float maximum) {
  constexpr int Bits = std::numeric_limits<float>::digits;
  const double share = static_cast<double>(NextBits() >> (64 - Bits)) / ((1 << Bits) - 1);
  return static_cast<float>(minimum * (1 - share) + maximum * share);
}

double RandomGenerator::Value() {
  constexpr int Bits = std::numeric_limits<double>::digits;
  return std::ldexp(static_cast<double>(NextBits() >> (64 - Bits)), -Bits);
}

// A counter with an odd step, scrambled so that each of its bits reaches every bit of the result.
std::uint64_t RandomGenerator::NextBits() {
  std::uint64_t bits = _state += 0x9e3779b97f4a7c15;
  bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
  bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
  return bits ^ (bits >> 31);
}

}  // namespace Engine
