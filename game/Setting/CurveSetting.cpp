#include "game/Setting/CurveSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CurveSetting::Fields(Engine::FieldList& f) {
  f("xMin", xMin);
  f("xMax", xMax);
  f("curve", curveType);
  f("c", c);
  f("m", m);
}

}  // namespace Tovra
