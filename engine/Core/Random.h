#pragma once

#include <cstdint>

// The one RandomGenerator that all main-thread code shares. Until it is seeded, every run differs.
namespace Engine::Random {

void Seed(std::uint64_t seed);

// From the minimum up to, not including, the maximum; the minimum when that leaves nothing.
int Range(int minimum, int maximum);
// Both ends are possible.
float Range(float minimum, float maximum);
// From 0 up to, not including, 1.
double Value();

}  // namespace Engine::Random
