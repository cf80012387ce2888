#pragma once

#include <string>
#include <string_view>

#include "engine/Math/Color.h"

namespace Tovra::ColorHelper {

// "#FF8000"; the opacity is left out.
std::string ColorToHex(const Engine::Color& color);

// The upper-case digit of a value from 0 to 15.
char GetHex(int value);

// Opaque, from the first six digits, with or without a "#" before them. Throws when there are no such six.
Engine::Color HexToColor(std::string_view text);

// The value of an upper-case digit; 0 for anything else.
int HexToInt(char digit);

// By that share of the way to opaque white, and to opaque black.
Engine::Color Lighten(const Engine::Color& color, float amount);
Engine::Color Darken(const Engine::Color& color, float amount);

}  // namespace Tovra::ColorHelper
