#pragma once

#include "engine/Math/Color.h"

namespace Tovra {

// Prices stand on dark plates and grey buttons, where a pure red could hardly be read.
constexpr Engine::Color PriceColor(bool canAfford) {
  return canAfford ? Engine::Color() : Engine::Color{1, 0.63f, 0.55f, 1};
}

}  // namespace Tovra
