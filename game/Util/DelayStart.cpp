/*
 * Switches its object on or off at each SetTime, so a time before the timer hides it again.
 */
#include "game/Util/DelayStart.h"

#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<DelayStart> RegisteredDelayStart;

void DelayStart::SetTime(float seconds) { Object().SetActive(seconds >= timer); }

void DelayStart::Fields(FieldList& f) { f("timer", timer); }

}  // namespace Tovra
