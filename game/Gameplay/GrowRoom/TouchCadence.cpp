#include "game/Gameplay/GrowRoom/TouchCadence.h"

#include "engine/Core/Clock.h"
#include "game/Core/CommonServices.h"
#include "game/Setting/DefaultSettings.h"

using namespace Engine;

namespace Tovra {

double TouchCadence::TimeSinceTouch() const { return Clock::Current().GameTime() - _lastTouchTime; }

bool TouchCadence::Accept() {
  const float limit = CommonServices::defaultSettings().GrowRoomMaxTouchesPerSecond;
  if (limit > 0 && TimeSinceTouch() < 1 / limit) return false;
  _lastTouchTime = Clock::Current().GameTime();
  return true;
}

}  // namespace Tovra
