#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseNonComponent.h"
#include "game/Core/PastMoment.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class ApiResponse;
struct TournamentEventRewardSetting;
struct TournamentEventSetting;

// The player's part in one tournament, or in the cash leaderboard of a live event.
struct TournamentEventState : BaseNonComponent {
  using RewardRow = Engine::Ptr<TournamentEventRewardSetting>;

  TournamentEventState() = default;
  explicit TournamentEventState(std::string_view tournamentId) : Key(tournamentId) {}

  // Missing for an event's leaderboard, and once the configuration has dropped the tournament, which then
  // counts as ended.
  const Engine::Ptr<TournamentEventSetting>& TournamentSetting() const;
  bool IsLeaderboardEvent() const { return Key.find("event") != std::string::npos; }

  bool HasJoinedTournament() const { return JoinedTimestamp > 0; }
  std::int64_t EndTimestamp() const;
  std::int64_t EventTimeLeftWhenJoined() const { return EndTimestamp() - JoinedTimestamp; }
  std::int64_t TimeInEvent() const;
  std::int64_t TimeRemaining() const;
  bool IsLive() const;
  bool HasTournamentEnded() const;
  // What is known of the places can be paid for. An early board tells nothing of the last ones, but nobody
  // who has asked waits for more than a day for a server that is silent.
  bool HasFinalBoard() const;
  // The player's place is the one that counts: from the end on that which is paid.
  bool IsPlaceKnown() const;
  // Others have climbed on since the board came.
  bool HasOldBoard() const;
  // Whoever has scored nothing has won nothing.
  bool HasUncollectedRewards() const;
  int EventSessionNumber() const;

  int PlayerRank() const;
  std::int64_t LastLeaderboardUpdateTs() const;
  std::int64_t LastFriendboardUpdateTs() const;

  // From the best rank down.
  RecordSpan<TournamentEventRewardSetting> Rewards() const;
  // Missing for a rank that wins nothing.
  RewardRow CurrentRewardSetting() const;
  // The next better one. Missing at the top.
  RewardRow NextRewardSetting() const;
  RewardRow FirstRewardSetting() const;
  RewardRow LastRewardSetting() const;
  // Missing where nothing was won.
  Engine::Ptr<LootBoxSetting> GetEarnedRewardsLootBox() const;

  // The server has lost his seat. He takes another as soon as he can, and keeps what he has.
  bool HasLostSeat() const { return HasJoinedTournament() && LeaderboardId.empty(); }
  // False when the reply has no board, so that the stored one stays. One that excludes the player from
  // tournaments has none either, whatever else it says.
  bool UpdateLeaderboardFromServer(const ApiResponse& reply, bool isEventCashLeaderboard);
  bool UpdateFriendLeaderboardFromServer(const ApiResponse& reply);

  void Fields(Engine::FieldList& f);

  std::string Key;
  // 0 until the player joins.
  PastMoment JoinedTimestamp;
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
  // Also that of a server which could not be reached.
  PastMoment FirstReplyAfterEnd;
  Engine::Ptr<TournamentLeaderboardState> Leaderboard;
  Engine::Ptr<TournamentLeaderboardState> Friendboard;
};

}  // namespace Tovra
