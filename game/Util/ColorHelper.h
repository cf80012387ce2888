#pragma once

#include <string>

#include "engine/Math/Color.h"

namespace Tovra::ColorHelper {

// "#FF8000"; the opacity is left out.
std::string ColorToHex(const Engine::Color& color);

// The upper-case digit of a value from 0 to 15.
char GetHex(int value);

}  // namespace Tovra::ColorHelper
