#include "game/Setting/CurveValue.h"

namespace Tovra::CurveValue {

double Eval(std::span<const CurveSetting> curve, int x, double defaultValue) {
  for (const CurveSetting& segment : curve) {
    if (segment.xMin <= x && x <= segment.xMax) return segment.Eval(x);
  }
  return curve.empty() ? defaultValue : curve.back().Eval(x);
}

}  // namespace Tovra::CurveValue
