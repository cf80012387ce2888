#pragma once

#include <string>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/Booster.h"

namespace Tovra {

// A level of a table or a room that grants up to two boosts.
struct MilestoneSetting {
  void Fields(Engine::FieldList& f);

  // Empty for all locations of the country.
  std::string LocationId;
  int Level = 0;
  Engine::Ptr<Booster> Boost;
  Engine::Ptr<Booster> Boost2;
};

}  // namespace Tovra
