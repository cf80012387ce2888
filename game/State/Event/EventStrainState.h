#pragma once

#include <string>

#include "game/State/Cards/StrainState.h"

namespace Tovra {

// A strain card of a live event's deck.
struct EventStrainState : StrainState {
  using StrainState::StrainState;

  void Fields(Engine::FieldList& f);

  std::string EventId;
  int mEventSeedCount = 0;
};

}  // namespace Tovra
