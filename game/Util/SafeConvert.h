#pragma once

namespace Tovra::SafeConvert {

// Rounds halves to even. What no int can hold is reported as an error, stores 0 and answers false.
bool ConvertToInt(double value, int& result);
// The same, where that 0 will do.
int ToInt(double value);
// Stops at the ends of the range, where the plain sum would wrap.
int SaturatingAdd(int a, int b);

}  // namespace Tovra::SafeConvert
