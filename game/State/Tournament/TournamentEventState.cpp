#include "game/State/Tournament/TournamentEventState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"

namespace Tovra {

void TournamentEventState::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("sts", JoinedTimestamp);
  f("hcr", HasCollectedRewards);
  f("gs", GoalSlots);
  f("hst", HasSeenTutorial);
  f("hsn", HasSeenNamePopup);
  f("hseci", HasSeenEventCountdownInterstitial);
  f("hstsi", HasSeenTournamentStartedInterstitial);
  f("scs", SessionCountAtStart);
  f("gsie", GemsSpentInEvent);
  f("tgc", TotalGoalsCleared);
  f("p", Points);
  f("tvc", TournamentViewCount);
  f("htec", HowToEarnCount);
  f("at", AssignedTier);
  f("li", LeaderboardId);
  f("lb", Leaderboard);
  f("fb", Friendboard);
}

}  // namespace Tovra
