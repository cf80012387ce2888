/*
 * Passes calls on to one generator, which is made on first use.
 */
#include "engine/Core/Random.h"

#include "engine/Core/RandomGenerator.h"

namespace Engine::Random {
namespace {

RandomGenerator& Shared() {
  static RandomGenerator generator = RandomGenerator::Unpredictable();
  return generator;
}

}  // namespace

// Replaces the whole generator, so the same seed starts the same sequence over, whatever was drawn
// before.
void Seed(std::uint64_t seed) { Shared() = RandomGenerator(seed); }

int Range(int minimum, int maximum) { return Shared().Range(minimum, maximum); }

float Range(float minimum, float maximum) { return Shared().Range(minimum, maximum); }

double Value() { return Shared().Value(); }

}  // namespace Engine::Random
