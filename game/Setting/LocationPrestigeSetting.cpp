#include "game/Setting/LocationPrestigeSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void LocationPrestigeSetting::Fields(Engine::FieldList& f) {
  f("l", LocationId);
  f("n", Number);
  f("c", DefaultCost);
  f("m", mMultiplierFromConfig);
  f("mm", ManagerCostMultiplier);
}

}  // namespace Tovra
