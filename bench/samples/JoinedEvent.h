#pragma once

#include <cstdint>
#include <string_view>

#include "game/Forward.h"

namespace Bench {

// Whatever its date, the live event began so long ago, and the player has joined it. He stays where he is.
Tovra::EventState& JoinEvent(std::string_view eventId, std::int64_t secondsAgo = 0);
// Lets its time be over, however long it had.
void EndEvent(std::string_view eventId);

}  // namespace Bench
