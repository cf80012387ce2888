#include "game/Input/TouchableObject.h"

#include "engine/Core/Clock.h"

namespace Tovra {

void TouchableObject::TouchStarted(const Engine::Touch&) {
  TimeTouchStarted = Engine::Clock::Current().RealTime();
}

}  // namespace Tovra
