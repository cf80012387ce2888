/*
 * Computes one segment's formula: with c = 2 and m = 3, level 4 gives 48 as Exponential, 14 as
 * Linear and 66 as ExpXtoMPlusC.
 */
#include "game/Setting/CurveSetting.h"

#include <cmath>

#include "engine/Records/FieldList.h"

namespace Tovra {

void CurveSetting::Fields(Engine::FieldList& f) {
  f("xMin", xMin);
  f("xMax", xMax);
  f("curve", curveType);
  f("c", c);
  f("m", m);
}

double CurveSetting::Eval(int x) const {
  if (curveType == CurveType::Exponential) return m * std::pow(c, x);
  if (curveType == CurveType::ExpXtoMPlusC) return std::pow(x, m) + c;
  return m * x + c;
}

}  // namespace Tovra
