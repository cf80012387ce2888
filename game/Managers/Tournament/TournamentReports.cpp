/*
 * Sends analytics events when a tournament is joined, left or claimed. Each public function
 * gathers its own parameters and passes them to a shared helper, which adds key, tier and
 * leaderboard id. They read the record as it stands at the call, so report before changing or
 * clearing what they read.
 */
#include "game/Managers/Tournament/TournamentReports.h"

#include "engine/Records/EnumNames.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/Util/Strings.h"

namespace Tovra::TournamentReports {
namespace {

void Send(std::string_view name, const TournamentEventState& tournament, AnalyticsParameters parameters) {
  parameters.Add({{"tournament_id", tournament.Key},
                  {"tournament_tier", tournament.AssignedTier},
                  {"tournament_leaderboard", tournament.LeaderboardId}});
  AnalyticsManager::Send(name, parameters);
}

}  // namespace

void SendJoin(const TournamentEventState& tournament) {
  AnalyticsParameters parameters = {{"tournament_time_left", tournament.EventTimeLeftWhenJoined()},
                                    {"highest_location", EconomyQueries::HighestUnlockedLocation()}};
  // Adds one parameter for each rarity; one named Rare goes out as highest_level_rare.
  for (const auto rarity :
       {RarityLevels::Common, RarityLevels::Rare, RarityLevels::Epic, RarityLevels::Legendary}) {
    parameters.Add({{"highest_level_" + Strings::ToLower(Engine::EnumName(rarity)),
                     StrainStateQuery::GetHighestLevelByRarity(rarity)}});
  }
  // Leaderboards of events report under a name of their own, so the two can be told apart.
  Send(tournament.IsLeaderboardEvent() ? "event_tournament_join" : "tournament_join", tournament,
       std::move(parameters));
}

void SendLeave(const TournamentEventState& tournament) {
  Send("tournament_leave", tournament, {{"tournament_time_in_event", tournament.TimeInEvent()}});
}

// Takes the score from the board itself, not from Points, so the tournament must have a
// leaderboard. CollectRewardsForTournament calls it only once the place is known.
void SendClaim(const TournamentEventState& tournament) {
  Send("tournament_end_claim", tournament,
       {{"tournament_session_count", tournament.EventSessionNumber()},
        {"tournament_gems_spent", tournament.GemsSpentInEvent},
        {"tournament_time_remain_at_join", tournament.EventTimeLeftWhenJoined()},
        {"tournament_goals_cleared", tournament.TotalGoalsCleared},
        {"tournament_view_count", tournament.TournamentViewCount},
        {"tournament_how_to_earn_count", tournament.HowToEarnCount},
        {"tournament_score", tournament.Leaderboard->PlayerScore},
        {"tournament_rank", tournament.PlayerRank()}});
}

}  // namespace Tovra::TournamentReports
