/*
 * Tells whether this frame brought a touch, typed text or a wheel movement.
 */
#include "engine/Platform/Attention.h"

#include "engine/Platform/Platform.h"

namespace Engine {

bool IsTouched(const Platform& platform) {
  return !platform.Touches().empty() || !platform.Typed().empty() || platform.wheel().Movement != Vector2();
}

}  // namespace Engine
