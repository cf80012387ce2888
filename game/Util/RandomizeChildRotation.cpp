/*
 * Rotates each child by an angle from its own generator, so another refresh with the same salt and
 * child order gives the same angles.
 */
#include "game/Util/RandomizeChildRotation.h"

#include "engine/Core/RandomGenerator.h"
#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<RandomizeChildRotation> RegisteredRandomizeChildRotation;

void RandomizeChildRotation::Refresh() {
  for (int index = 0; index < Object().ChildCount(); index++) {
    // Seeding the shared generator would make the player's loot repeat.
    RandomGenerator generator(static_cast<std::uint64_t>(RandomSalt) + index);
    // With a salt of 5, the child at index 2 has the seed 7, whatever its siblings are.
    Object().Child(index).transform().SetRotation(generator.Range(0.0f, 360.0f));
  }
}

void RandomizeChildRotation::Step() {
  // Clearing the flag as it is read makes one request cause one refresh.
  if (std::exchange(RandomizeNow, false)) Refresh();
}

void RandomizeChildRotation::Fields(FieldList& f) {
  f("randomSalt", RandomSalt);
  f("randomizeNow", RandomizeNow);
}

}  // namespace Tovra
