#include "game/Setting/Booster.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void Booster::Fields(Engine::FieldList& f) {
  f("t", BoosterType);
  f("e", BoosterEffect);
}

}  // namespace Tovra
