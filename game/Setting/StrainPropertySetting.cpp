#include "game/Setting/StrainPropertySetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StrainPropertySetting::Fields(Engine::FieldList& f) {
  f("k", StrainKey);
  f("l", Level);
  f("d", Duration);
  f("p", ProfitMultiplier);
}

}  // namespace Tovra
