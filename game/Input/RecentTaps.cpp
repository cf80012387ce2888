/*
 * Remembers recent taps by place. Follow adds, renews and drops the entries, and HasAt only reads
 * them, so its answer is as fresh as the last Follow.
 */
#include "game/Input/RecentTaps.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Input/Touch.h"
#include "engine/Platform/Platform.h"
#include "game/UI/Popup/PopupController.h"

namespace Tovra {

using namespace Engine;

namespace {

constexpr double SecondsToRemember = 1;

}  // namespace

void RecentTaps::Follow() {
  const double now = Clock::Current().RealTime();
  for (const Touch& touch : Platform::Current().Touches()) {
    if (touch.Phase == TouchPhase::Began) _taps.push_back({touch.Id, touch.PressTime, touch.Position, now});
    // Id and press time together mark one press, so a later press with the same id leaves the
    // older tap alone.
    std::erase_if(_taps, [&](Tap& tap) {
      if (tap.Finger != touch.Id || tap.PressTime != touch.PressTime) return false;
      tap.LastTouched = now;
      // A drag is no tap.
      return !PopupController::IsSameSpot(tap.Position, touch.Position);
    });
  }
  // Time runs from the last frame of contact: a finger held still for 5 seconds is remembered for
  // about one more.
  std::erase_if(_taps, [now](const Tap& tap) { return now - tap.LastTouched > SecondsToRemember; });
}

bool RecentTaps::HasAt(Vector2 pixel) const {
  return std::ranges::any_of(
      _taps, [pixel](const Tap& tap) { return PopupController::IsSameSpot(tap.Position, pixel); });
}

}  // namespace Tovra
