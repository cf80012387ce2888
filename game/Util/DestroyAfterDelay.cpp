/*
 * Adds up frame times in t and destroys the object once they reach the delay; nothing here sets t
 * back, so a pause keeps the time already counted.
 */
#include "game/Util/DestroyAfterDelay.h"

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<DestroyAfterDelay> RegisteredDestroyAfterDelay;

void DestroyAfterDelay::Step() {
  t += Clock::Current().FrameSeconds();
  if (t >= delay) Object().Destroy();
}

void DestroyAfterDelay::Fields(FieldList& f) { f("delay", delay); }

}  // namespace Tovra
