#pragma once

#include "engine/Math/Vector2.h"

namespace Engine {

// What the mouse wheel did in one frame.
struct Wheel {
  // In notches: X to the right, Y away from the player.
  Vector2 Movement;
  // Where the pointer was when the wheel last moved, in pixels from the lower left corner.
  Vector2 Position;
};

}  // namespace Engine
