#pragma once

#include "engine/Forward.h"
#include "game/Setting/CurveType.h"

namespace Tovra {

// One segment of a curve: a formula and the levels that it covers, both ends included.
struct CurveSetting {
  void Fields(Engine::FieldList& f);

  double Eval(int x) const;

  int xMin = 0;
  int xMax = 0;
  CurveType curveType = CurveType::Exponential;
  double c = 0;
  double m = 0;
};

}  // namespace Tovra
