#pragma once

#include <span>
#include <string_view>

#include "game/Setting/CurveSetting.h"

// Curves, which turn a level into a price or a rate.
namespace Tovra::CurveValue {

inline constexpr double NoCurve = -1;

// By the first segment that covers x, else by the last one. The default answers for a curve without segments.
double Eval(std::span<const CurveSetting> curve, int x, double defaultValue = NoCurve);
// An event's location has only the curves of its balance file. The default answers for a missing curve.
double Eval(std::string_view curveId, int x, std::string_view locationId, double defaultValue = NoCurve);

}  // namespace Tovra::CurveValue
