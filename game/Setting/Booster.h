#pragma once

#include "engine/Forward.h"
#include "game/Setting/BoosterTypes.h"

namespace Tovra {

// One boost of a milestone or a manager.
struct Booster {
  void Fields(Engine::FieldList& f);

  BoosterTypes BoosterType = BoosterTypes::None;
  // A factor, a share or a count, depending on the type.
  float BoosterEffect = 0;
};

}  // namespace Tovra
