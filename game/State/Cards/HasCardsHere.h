#pragma once

#include "game/State/Event/EventQueries.h"

namespace Tovra {

// Whether the player's cards can be raised where he stands. What other events deal ends with them.
inline bool HasCardsHere() {
  return !EventQueries::IsCurrentLocationEvent() || EventQueries::CurrentKind().IsCardBased;
}

}  // namespace Tovra
