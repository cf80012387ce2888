#pragma once

#include "engine/Math/Vector2.h"

namespace Engine {

constexpr Vector2 Between(Vector2 from, Vector2 to, float share) { return from + (to - from) * share; }

// That far along the straight line, and never past the target.
inline Vector2 MoveTowards(Vector2 from, Vector2 target, float distance) {
  const float length = (target - from).Length();
  return length <= distance || length == 0 ? target : from + (target - from) * (distance / length);
}

}  // namespace Engine
