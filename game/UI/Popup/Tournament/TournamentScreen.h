#pragma once

#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// What the tournaments' screens are about: the record of that key, which may be a live event's leaderboard,
// or else the tournament that the player is in.
Engine::Ptr<TournamentEventState> FindShownTournament(std::string_view key);

}  // namespace Tovra
