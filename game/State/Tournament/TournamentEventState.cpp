#include "game/State/Tournament/TournamentEventState.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Locations/LocationIds.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/Util/JsonHelper.h"

namespace Tovra {
namespace {

using Board = Engine::Ptr<TournamentLeaderboardState>;

Board ReadBoard(const ApiResponse& reply) {
  const Board board = reply.ContainsKey("leaderboard")
                          ? JsonHelper::Deserialize<TournamentLeaderboardState>(reply.Get("leaderboard").Text)
                          : nullptr;
  if (board) board->UpdatedTs = TimeManager::Time();
  return board;
}

CrateSkinType CrateOfRank(int rank) {
  switch (rank) {
    case 1:
      return CrateSkinType::Trophy3;
    case 2:
      return CrateSkinType::Trophy2;
    case 3:
      return CrateSkinType::Trophy1;
    default:
      return CrateSkinType::Crate3;
  }
}

auto FindRow(RecordSpan<TournamentEventRewardSetting> rows, int rank) {
  return std::ranges::find_if(
      rows, [rank](const auto& row) { return row->RankMin <= rank && rank <= row->RankMax; });
}

}  // namespace

const Engine::Ptr<TournamentEventSetting>& TournamentEventState::TournamentSetting() const {
  return GameSettingsManager::FindTournament(Key);
}

std::int64_t TournamentEventState::EndTimestamp() const {
  if (const auto& event = EventManager::ActivePlayerEvent(); event && IsLeaderboardEvent())
    return event->EndTimestamp();
  return TournamentSetting() ? TournamentSetting()->EndTimestamp : TimeManager::MinTimeValue;
}

std::int64_t TournamentEventState::TimeInEvent() const { return TimeManager::Time() - JoinedTimestamp; }

std::int64_t TournamentEventState::TimeRemaining() const {
  return TournamentSetting() ? TournamentSetting()->TimeRemaining() : 0;
}

bool TournamentEventState::IsLive() const { return TournamentSetting() && TournamentSetting()->IsLive(); }

bool TournamentEventState::HasTournamentEnded() const { return TimeManager::Time() >= EndTimestamp(); }

bool TournamentEventState::HasUncollectedRewards() const {
  return HasJoinedTournament() && !HasCollectedRewards && Leaderboard && Leaderboard->PlayerScore > 0 &&
         HasTournamentEnded();
}

int TournamentEventState::EventSessionNumber() const {
  return gameState()->SessionCount - SessionCountAtStart + 1;
}

int TournamentEventState::PlayerRank() const { return Leaderboard ? Leaderboard->PlayerRank : 0; }

std::int64_t TournamentEventState::LastLeaderboardUpdateTs() const {
  return Leaderboard ? Leaderboard->UpdatedTs : 0;
}

std::int64_t TournamentEventState::LastFriendboardUpdateTs() const {
  return Friendboard ? Friendboard->UpdatedTs : 0;
}

RecordSpan<TournamentEventRewardSetting> TournamentEventState::Rewards() const {
  const auto& tournament = TournamentSetting();
  return tournament ? GameSettingsManager::FindTournamentRewardsByTier(tournament->RewardGroup, AssignedTier)
                    : GameSettingsManager::GetLeaderboardRewardSettings();
}

TournamentEventState::RewardRow TournamentEventState::CurrentRewardSetting() const {
  const auto rows = Rewards();
  const auto row = Leaderboard ? FindRow(rows, PlayerRank()) : rows.end();
  return row == rows.end() ? nullptr : *row;
}

TournamentEventState::RewardRow TournamentEventState::NextRewardSetting() const {
  const auto rows = Rewards();
  const auto row = Leaderboard ? FindRow(rows, PlayerRank()) : rows.end();
  return row == rows.end() || row == rows.begin() ? nullptr : row[-1];
}

TournamentEventState::RewardRow TournamentEventState::FirstRewardSetting() const {
  const auto rows = Rewards();
  return rows.empty() ? nullptr : rows.front();
}

TournamentEventState::RewardRow TournamentEventState::LastRewardSetting() const {
  const auto rows = Rewards();
  return rows.empty() ? nullptr : rows.back();
}

Engine::Ptr<LootBoxSetting> TournamentEventState::GetEarnedRewardsLootBox() const {
  const auto row = CurrentRewardSetting();
  if (!row || Leaderboard->PlayerScore <= 0) return {};
  const CrateSkinType skin = CrateOfRank(PlayerRank());
  auto box = Engine::MakePtr<LootBoxSetting>();
  box->Id = Key + "_rewards";
  box->TargetLocationId = FirstLocationId;
  for (const auto& reward : row->Rewards) {
    if (auto line = LootBoxEntrySetting::CreateFromEventReward(*reward, box->Id, skin))
      box->BoxEntries.push_back(std::move(line));
    else
      Quelmar::Dev::LogError("Failed to create event reward for Reward: " +
                             std::string(reward->RewardType()));
  }
  return box;
}

bool TournamentEventState::UpdateLeaderboardFromServer(const ApiResponse& reply,
                                                       bool isEventCashLeaderboard) {
  if (reply.ContainsKey("banned")) {
    // Whoever hears of it may ask the server again at once.
    if (!std::exchange(gameState()->IsTournamentBanned, true)) GameEvents::Trigger_TournamentBanChanged();
    return false;
  }
  if (reply.IsUnknown()) LeaderboardId.clear();
  const Board board = ReadBoard(reply);
  if (!board) return false;
  Leaderboard = board;
  Points = board->PlayerScore;
  if (isEventCashLeaderboard) GameEvents::Trigger_OnEventLeaderboardDataUpdated(board);
  return true;
}

bool TournamentEventState::UpdateFriendLeaderboardFromServer(const ApiResponse& reply) {
  const Board board = ReadBoard(reply);
  if (board) Friendboard = board;
  return bool(board);
}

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
