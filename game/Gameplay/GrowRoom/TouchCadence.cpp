#include "game/Gameplay/GrowRoom/TouchCadence.h"

#include "engine/Core/Clock.h"
#include "game/Core/CommonServices.h"
#include "game/Setting/DefaultSettings.h"

using namespace Engine;

namespace Tovra {

double TouchCadence::TimeSinceTouch() const { return Clock::Current().GameTime() - _lastTouchTime; }

bool TouchCadence::Accept() {
  const float limit = CommonServices::defaultSettings().GrowRoomMaxTouchesPerSecond;
  const double now = Clock::Current().GameTime();
  if (limit > 0) {
    const double gap = 1 / static_cast<double>(limit);
    if (now < _nextTouchTime) return false;
    // A touch that had to wait makes the next one due the sooner, or quick fingers would get less than slow
    // ones.
    _nextTouchTime = (now - _nextTouchTime < gap ? _nextTouchTime : now) + gap;
  }
  _lastTouchTime = now;
  return true;
}

}  // namespace Tovra
