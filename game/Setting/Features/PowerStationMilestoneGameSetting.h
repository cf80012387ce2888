#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// What a power station unlocks or boosts once it has Level energy cubes.
struct PowerStationMilestoneGameSetting {
  void Fields(Engine::FieldList& f);

  std::string PowerStationId;
  std::string LocationId;
  int Level = 0;
  std::string Effect;
  std::string Value;
};

}  // namespace Tovra
