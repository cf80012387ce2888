#pragma once

#include <string>

namespace Engine {

// All write a point whatever the locale, and "NaN" for what is not finite.

// With exactly that many decimals (0 to 15), halves to even.
std::string FixedText(double value, int decimals);

// With the seven digits that a float is sure of, and no zeros at the end.
std::string FloatText(float value);

// The shortest text that reads back as the same number.
std::string ShortestText(double value);

}  // namespace Engine
