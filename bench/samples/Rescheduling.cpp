/*
 * Writes both times into the tournament first, then into each side gig of the current settings
 * whose balance id equals its key. Several gigs may match, and none is no error.
 */
#include "bench/samples/Rescheduling.h"

#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Bench {

void Reschedule(Tovra::TournamentEventSetting& tournament, std::int64_t start, std::int64_t end) {
  tournament.StartTimestamp = start;
  tournament.EndTimestamp = end;
  for (const auto& gig : Tovra::GameSettingsManager::Settings().SideGigs) {
    if (gig->SideGigBalanceId != tournament.Key) continue;
    gig->StartTimestamp = start;
    gig->EndTimestamp = end;
  }
}

}  // namespace Bench
