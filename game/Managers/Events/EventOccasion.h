#pragma once

#include <cstdint>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// What live events have for a player who is at home: the first of these that there is. An event of his that
// is missing from the configuration is passed over.
struct EventOccasion {
  enum class Kind { None, Rewards, Joined, Open, Announced };

  static EventOccasion Now();
  // The one to invite him to, or else to announce, whatever he has joined.
  static EventOccasion NextInvitation();

  // Until it ends, or until it begins.
  std::int64_t SecondsLeft() const;

  Kind What = Kind::None;
  Engine::Ptr<EventSetting> Event;
  // Null unless he has joined it.
  Engine::Ptr<EventState> Record;
};

}  // namespace Tovra
