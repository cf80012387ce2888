/*
 * Tries rewards, a joined event, an open one and an announced one in that order and returns at the
 * first hit. The first two need a setting as well as a record, so that Event is filled along with
 * Record.
 */
#include "game/Managers/Events/EventOccasion.h"

#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"

namespace Tovra {

EventOccasion EventOccasion::Now() {
  if (const auto& ended = EventManager::EventWithUncollectedRewards(); ended && ended->eventSetting())
    return {Kind::Rewards, ended->eventSetting(), ended};
  if (const auto& joined = EventManager::ActivePlayerEvent(); joined && joined->eventSetting())
    return {Kind::Joined, joined->eventSetting(), joined};
  return NextInvitation();
}

EventOccasion EventOccasion::NextInvitation() {
  if (const auto& open = EventManager::FirstOpenEvent()) return {Kind::Open, open, {}};
  if (const auto& next = EventManager::NextAvailableEvent()) return {Kind::Announced, next, {}};
  return {};
}

// Kind::None has neither Record nor Event, so rule it out before asking. An announced event that
// starts at 5000 has 300 seconds left at 4700.
std::int64_t EventOccasion::SecondsLeft() const {
  if (Record) return Record->TimeRemaining();
  return What == Kind::Announced ? Event->StartTimestamp() - TimeManager::Time() : Event->TimeRemaining();
}

}  // namespace Tovra
