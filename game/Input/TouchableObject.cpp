/*
 * Stamps the real time at which a touch starts; an override must call this TouchStarted to keep
 * TimeSinceTouchStarted right.
 */
#include "game/Input/TouchableObject.h"

#include "engine/Core/Clock.h"

namespace Tovra {

double TouchableObject::TimeSinceTouchStarted() const {
  return Engine::Clock::Current().RealTime() - TimeTouchStarted;
}

void TouchableObject::TouchStarted(const Engine::Touch&) {
  TimeTouchStarted = Engine::Clock::Current().RealTime();
}

}  // namespace Tovra
