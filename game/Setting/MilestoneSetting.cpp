#include "game/Setting/MilestoneSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void MilestoneSetting::Fields(Engine::FieldList& f) {
  f("lid", LocationId);
  f("l", Level);
  f("b", Boost);
  f("b2", Boost2);
}

}  // namespace Tovra
