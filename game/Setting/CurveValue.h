#pragma once

#include <span>

#include "game/Setting/CurveSetting.h"

// Curves, which turn a level into a price or a rate.
namespace Tovra::CurveValue {

inline constexpr double NoCurve = -1;

// By the first segment that covers x, else by the last one. The default answers for a curve without segments.
double Eval(std::span<const CurveSetting> curve, int x, double defaultValue = NoCurve);

}  // namespace Tovra::CurveValue
