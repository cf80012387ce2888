/*
 * Adds up frame times in t and switches the object off at the delay; Enabled restarts the count,
 * so a new activation gets the full time.
 */
#include "game/Util/DisableAfterDelay.h"

#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<DisableAfterDelay> RegisteredDisableAfterDelay;

void DisableAfterDelay::Step() {
  t += Clock::Current().FrameSeconds();
  if (t >= delay) Object().SetActive(false);
}

void DisableAfterDelay::Fields(FieldList& f) { f("delay", delay); }

}  // namespace Tovra
