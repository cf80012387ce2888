/*
 * Turns a level into a value through the segment that covers it, after resolving a curve's id for
 * a location where only that is given.
 */
#include "game/Setting/CurveValue.h"

#include "game/Setting/GameSettingsManager.h"

namespace Tovra::CurveValue {

double Eval(std::span<const CurveSetting> curve, int x, double defaultValue) {
  for (const CurveSetting& segment : curve) {
    if (segment.xMin <= x && x <= segment.xMax) return segment.Eval(x);
  }
  // Gaps and levels below the first segment also end up here.
  return curve.empty() ? defaultValue : curve.back().Eval(x);
}

double Eval(std::string_view curveId, int x, std::string_view locationId, double defaultValue) {
  const auto* curve = GameSettingsManager::FindCurve(curveId, locationId);
  return curve ? Eval(*curve, x, defaultValue) : defaultValue;
}

}  // namespace Tovra::CurveValue
