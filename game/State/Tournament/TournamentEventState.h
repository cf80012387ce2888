#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The player's part in one tournament, or in the cash leaderboard of a live event.
struct TournamentEventState : BaseNonComponent {
  TournamentEventState() = default;
  explicit TournamentEventState(std::string_view tournamentId) : Key(tournamentId) {}

  void Fields(Engine::FieldList& f);

  std::string Key;
  // 0 until the player joins.
  std::int64_t JoinedTimestamp = 0;
  bool HasCollectedRewards = false;
  std::vector<Engine::Ptr<GoalSlotState>> GoalSlots;
  bool HasSeenTutorial = false;
  bool HasSeenNamePopup = false;
  bool HasSeenEventCountdownInterstitial = false;
  bool HasSeenTournamentStartedInterstitial = false;
  int SessionCountAtStart = 0;
  int GemsSpentInEvent = 0;
  int TotalGoalsCleared = 0;
  double Points = 0;
  int TournamentViewCount = 0;
  int HowToEarnCount = 0;
  std::string AssignedTier;
  std::string LeaderboardId;
  Engine::Ptr<TournamentLeaderboardState> Leaderboard;
  Engine::Ptr<TournamentLeaderboardState> Friendboard;
};

}  // namespace Tovra
