#pragma once

#include <cstdint>
#include <string>

#include "engine/Forward.h"

namespace Tovra {

// As much of a saved game as tells which of two copies is the later one.
struct GameStateSessionCountOnly {
  void Fields(Engine::FieldList& f);

  std::string mStoredPlayerId;
  int SessionCount = 0;
  double TrackedTs = 0;
  std::int64_t SaveCount = 0;
};

}  // namespace Tovra
