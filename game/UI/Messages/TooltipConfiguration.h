#pragma once

#include <string>

#include "engine/Math/Vector2.h"

namespace Tovra {

// The side of the bubble on which the arrow sits.
enum class ETooltipArrow { UP, RIGHT, DOWN, LEFT };

// What a tooltip says, where, and how it closes.
struct TooltipConfiguration {
  std::string Message;
  ETooltipArrow Arrow = ETooltipArrow::DOWN;
  // In the world: what the arrow's tip points at.
  Engine::Vector2 Position;
  bool HideOnClick = true;
  bool HideWithTimer = false;
  float HideTimer = 5;
};

}  // namespace Tovra
