#pragma once

#include "game/Forward.h"

// What analytics hears of a tournament.
namespace Tovra::TournamentReports {

void SendJoin(const TournamentEventState& tournament);
void SendLeave(const TournamentEventState& tournament);
void SendClaim(const TournamentEventState& tournament);

}  // namespace Tovra::TournamentReports
