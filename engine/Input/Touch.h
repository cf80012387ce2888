#pragma once

#include <optional>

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
  // When the finger came down, in real time. Without one it was with the frame in which the touch begins.
  std::optional<double> PressTime = std::nullopt;

  constexpr bool IsOver() const { return Phase == TouchPhase::Ended || Phase == TouchPhase::Canceled; }

  friend constexpr bool operator==(const Touch&, const Touch&) = default;
};

}  // namespace Engine
