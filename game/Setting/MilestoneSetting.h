#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/Booster.h"

namespace Tovra {

// A level of a table or a room that grants up to two boosts.
struct MilestoneSetting {
  void Fields(Engine::FieldList& f);

  // Those of the two that do something. Made on first use.
  const std::vector<Engine::Ptr<Booster>>& AllBoosts() const;
  bool HasBoost(BoosterTypes boostType) const;

  // Empty for all locations of the country.
  std::string LocationId;
  int Level = 0;
  Engine::Ptr<Booster> Boost;
  Engine::Ptr<Booster> Boost2;

 private:
  mutable std::optional<std::vector<Engine::Ptr<Booster>>> _allBoosts;
};

}  // namespace Tovra
