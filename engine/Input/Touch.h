#pragma once

#include "engine/Math/Vector2.h"

namespace Engine {

enum class TouchPhase { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Canceled = 4 };

// An indirect touch is made elsewhere than on the screen, as on a touchpad.
enum class TouchKind { Direct, Indirect };

// A finger, or the mouse with its left button down, in one frame. In pixels from the lower left corner.
struct Touch {
  // The lowest number that was free when the touch began; it is kept to the end.
  int Id = 0;
  Vector2 Position;
  // Since the last frame.
  Vector2 Movement;
  TouchPhase Phase = TouchPhase::Began;
  TouchKind Kind = TouchKind::Direct;
  // When it began, in seconds of the platform's real time. The frame that hears of it comes later.
  double PressTime = 0;

  constexpr bool IsOver() const { return Phase == TouchPhase::Ended || Phase == TouchPhase::Canceled; }

  friend constexpr bool operator==(const Touch&, const Touch&) = default;
};

}  // namespace Engine
