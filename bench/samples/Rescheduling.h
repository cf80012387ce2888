#pragma once

#include <cstdint>

#include "game/Setting/Forward.h"

namespace Bench {

// Has a tournament go on from then to then, whatever its date, and with it the side gig by which it comes.
void Reschedule(Tovra::TournamentEventSetting& tournament, std::int64_t start, std::int64_t end);

}  // namespace Bench
