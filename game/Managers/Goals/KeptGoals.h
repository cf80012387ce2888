#pragma once

#include <utility>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// Many goals count what is done at an event, too. When its record goes, they would have the player do all of
// that again, so their progress is noted before, and restored after.
class KeptGoals {
 public:
  KeptGoals();

  void Restore() const;

 private:
  std::vector<std::pair<Engine::Ptr<GoalState>, double>> _values;
};

}  // namespace Tovra
