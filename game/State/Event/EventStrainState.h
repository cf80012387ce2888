#pragma once

#include <string>

#include "game/State/Cards/StrainState.h"

namespace Tovra {

// A strain card of a live event's deck.
struct EventStrainState : StrainState {
  using StrainState::StrainState;

  // In a card event it follows the card's level; elsewhere it is what the event has handed out.
  int EventSeedCount() const;
  void SetEventSeedCount(int count) { mEventSeedCount = count; }

  int CurrentSeedsAvailable() const override;
  int SeedsAvailableAtNextLevel() const override;
  int MaxSeedsAvailable() const override;
  int CurrentPlacementCount() const override;

  void Fields(Engine::FieldList& f);

  std::string EventId;
  int mEventSeedCount = 0;
};

}  // namespace Tovra
