#pragma once

namespace Tovra::SafeConvert {

// Rounds halves to even. What no int can hold is reported as an error, stores 0 and answers false.
bool ConvertToInt(double value, int& result);
// The same, where that 0 will do.
int ToInt(double value);
// Stops at the ends of an int instead of wrapping around.
int SaturatingAdd(int first, int second);

}  // namespace Tovra::SafeConvert
