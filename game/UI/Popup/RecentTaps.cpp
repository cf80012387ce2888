/*
 * Keeps a short list of finger presses, so that a caller can ask whether an earlier tap fell on
 * about the same spot. Follow has to run each frame: it adds new presses, drops those that turned
 * into drags and forgets the ones not touched for over a second. HasAt and WasLastAt only read the
 * list.
 */
#include "game/UI/Popup/RecentTaps.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Drawing/View.h"
#include "engine/Input/Touch.h"
#include "engine/Platform/Platform.h"

namespace Tovra {

using namespace Engine;

namespace {

constexpr double SecondsToRemember = 1;
// In units: a thumb seldom hits the same spot twice.
constexpr float DoubleTapWidth = 100;

bool IsSameSpot(Vector2 pixel, Vector2 other) {
  return (pixel - other).Length() < DoubleTapWidth * View::PixelsPerUnit();
}

}  // namespace

void RecentTaps::Follow() {
  const double now = Clock::Current().RealTime();
  for (const Touch& touch : Platform::Current().Touches()) {
    if (touch.Phase == TouchPhase::Began) _taps.push_back({touch.Id, touch.PressTime, touch.Position, now});
    std::erase_if(_taps, [&](Tap& tap) {
      // An id may recur for a later press, so the press time has to match too. A match also
      // refreshes LastTouched.
      if (tap.Finger != touch.Id || tap.PressTime != touch.PressTime) return false;
      tap.LastTouched = now;
      // A drag is no tap.
      return !IsSameSpot(tap.Position, touch.Position);
    });
  }
  std::erase_if(_taps, [now](const Tap& tap) { return now - tap.LastTouched > SecondsToRemember; });
}

bool RecentTaps::HasAt(Vector2 pixel) const {
  return std::ranges::any_of(_taps, [pixel](const Tap& tap) { return IsSameSpot(tap.Position, pixel); });
}

bool RecentTaps::WasLastAt(Vector2 pixel, double moment) const {
  // New taps are appended, so the search from the back meets the latest first.
  const auto last = std::find_if(_taps.rbegin(), _taps.rend(),
                                 [moment](const Tap& tap) { return tap.PressTime <= moment; });
  return last != _taps.rend() && IsSameSpot(last->Position, pixel);
}

}  // namespace Tovra
