/*
 * Works out how many seeds of an event's strain card can still be placed: its seed count, taken as
 * 0 while the card is locked, less those already placed in the location that shares the event's
 * id.
 */
#include "game/State/Event/EventStrainState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/State/Event/EventQueries.h"

namespace Tovra {

int EventStrainState::EventSeedCount() const {
  if (!EventQueries::CurrentKind().IsCardBased) return mEventSeedCount;
  return IsUnlocked() && CurrentLevelSettings() ? CurrentLevelSettings()->PlacementLimit : 0;
}

int EventStrainState::CurrentSeedsAvailable() const {
  // With 10 seeds and 12 already placed this gives 0, not -2.
  return std::max(0, MaxSeedsAvailable() - CurrentPlacementCount());
}

int EventStrainState::SeedsAvailableAtNextLevel() const {
  if (!IsUnlocked() || !NextLevelSettings()) return 0;
  return std::max(0, NextLevelSettings()->PlacementLimit - CurrentPlacementCount());
}

int EventStrainState::MaxSeedsAvailable() const { return IsUnlocked() ? std::max(0, EventSeedCount()) : 0; }

int EventStrainState::CurrentPlacementCount() const {
  return EventQueries::FindEventState(EventId) ? CurrentPlacementCountByLocation(EventId) : 0;
}

void EventStrainState::Fields(Engine::FieldList& f) {
  StrainState::Fields(f);
  f("EventId", EventId);
  f("EventSeedCount", mEventSeedCount);
}

}  // namespace Tovra
