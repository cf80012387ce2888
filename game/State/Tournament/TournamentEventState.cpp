/*
 * Works out where a player stands in a tournament: when it ends, whether the known place is
 * settled and what that place earns. The end comes from the active event for an event's
 * leaderboard and otherwise from the tournament's setting, and the checks on the board compare its
 * age with that end. The stored leaderboard supplies rank and score. The rank selects a reward
 * row, and GetEarnedRewardsLootBox turns that row into a box.
 */
#include "game/State/Tournament/TournamentEventState.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"

namespace Tovra {
namespace {

// Ranks 1 to 3 get trophies, with Trophy3 for the winner. Any other rank gets Crate3, 0 included.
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

// Both ends of a row belong to it, so a row from 4 to 10 fits rank 4 as well as rank 10. The first
// row that fits is taken, and the end of the span means none.
auto FindRow(RecordSpan<TournamentEventRewardSetting> rows, int rank) {
  return std::ranges::find_if(
      rows, [rank](const auto& row) { return row->RankMin <= rank && rank <= row->RankMax; });
}

}  // namespace

const Engine::Ptr<TournamentEventSetting>& TournamentEventState::TournamentSetting() const {
  return GameSettingsManager::FindTournament(Key);
}

std::int64_t TournamentEventState::EndTimestamp() const {
  if (const auto& event = EventQueries::ActivePlayerEvent(); event && IsLeaderboardEvent())
    return event->EndTimestamp();
  // With neither an event nor a setting the end lies at the lowest time, so HasTournamentEnded is
  // true straight away.
  return TournamentSetting() ? TournamentSetting()->EndTimestamp : TrustedClock::MinTimeValue;
}

std::int64_t TournamentEventState::TimeInEvent() const { return TrustedClock::Time() - JoinedTimestamp; }

std::int64_t TournamentEventState::TimeRemaining() const {
  return TournamentSetting() ? TournamentSetting()->TimeRemaining() : 0;
}

bool TournamentEventState::IsLive() const { return TournamentSetting() && TournamentSetting()->IsLive(); }

bool TournamentEventState::HasTournamentEnded() const { return TrustedClock::Time() >= EndTimestamp(); }

bool TournamentEventState::HasFinalBoard() const {
  constexpr std::int64_t LongestLag = 3600;
  constexpr std::int64_t Patience = 86'400;
  // A lost seat settles it at once. Otherwise the board must be from no more than an hour before
  // the end, or a day must have gone by since the first reply after it. With an end at 100,000 a
  // board from 96,400 will do and one from 96,399 will not. FirstReplyAfterEnd is checked for 0
  // because an unset time would otherwise pass for a very old reply.
  return HasLostSeat() || LastLeaderboardUpdateTs() >= EndTimestamp() - LongestLag ||
         (FirstReplyAfterEnd > 0 && TrustedClock::TimeSince(FirstReplyAfterEnd) > Patience);
}

bool TournamentEventState::IsPlaceKnown() const {
  // A board from just before the end does only for whoever could not get a later one.
  return !HasTournamentEnded() || HasLostSeat() || (FirstReplyAfterEnd > 0 && HasFinalBoard());
}

bool TournamentEventState::HasOldBoard() const {
  constexpr std::int64_t Hour = 3600;
  return !HasTournamentEnded() && !HasLostSeat() && TrustedClock::TimeSince(LastLeaderboardUpdateTs()) > Hour;
}

bool TournamentEventState::HasUncollectedRewards() const {
  // The board is checked before its score is read. This does not tell whether the place is
  // settled; HasFinalBoard and IsPlaceKnown do.
  return HasJoinedTournament() && !HasCollectedRewards && Leaderboard && Leaderboard->PlayerScore > 0 &&
         HasTournamentEnded();
}

int TournamentEventState::EventSessionNumber() const {
  // The session in which the count was stored is number 1: with 12 stored and 14 now, this is the
  // third.
  return gameState()->Account->SessionCount - SessionCountAtStart + 1;
}

int TournamentEventState::PlayerRank() const { return Leaderboard ? Leaderboard->PlayerRank : 0; }

std::int64_t TournamentEventState::LastLeaderboardUpdateTs() const {
  // Without a board the default past moment stands in, so the checks on its age need no case of
  // their own for a missing one.
  return Leaderboard ? Leaderboard->UpdatedTs : PastMoment();
}

std::int64_t TournamentEventState::LastFriendboardUpdateTs() const {
  return Friendboard ? Friendboard->UpdatedTs : PastMoment();
}

RecordSpan<TournamentEventRewardSetting> TournamentEventState::Rewards() const {
  const auto& tournament = TournamentSetting();
  // Rows depend on the tournament's reward group and the player's tier. Without a setting the
  // general leaderboard rows apply, as for an event's leaderboard.
  return tournament ? GameSettingsManager::FindTournamentRewardsByTier(tournament->RewardGroup, AssignedTier)
                    : GameSettingsManager::GetLeaderboardRewardSettings();
}

TournamentEventState::RewardRow TournamentEventState::CurrentRewardSetting() const {
  const auto rows = Rewards();
  // Without a board no rank is looked up, and the end of the rows stands for no reward.
  const auto row = Leaderboard ? FindRow(rows, PlayerRank()) : rows.end();
  return row == rows.end() ? nullptr : *row;
}

TournamentEventState::RewardRow TournamentEventState::NextRewardSetting() const {
  const auto rows = Rewards();
  const auto row = Leaderboard ? FindRow(rows, PlayerRank()) : rows.end();
  // Rows run from the best rank down, so the better one lies just before. With rows for 1, 2 to 3
  // and 4 to 10, rank 5 gives the row for 2 to 3. Rank 1 has nothing before it, and rank 11 has no
  // row to step back from, so both give null.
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
  // A row is found only when there is a board, so Leaderboard can be read here without a check of
  // its own.
  if (!row || Leaderboard->PlayerScore <= 0) return {};
  const CrateSkinType skin = CrateOfRank(PlayerRank());
  auto box = Engine::MakePtr<LootBoxSetting>();
  box->Id = Key + "_rewards";
  box->TargetLocationId = FirstLocationId;
  for (const auto& reward : row->Rewards) {
    // A reward that cannot be turned into an entry is logged and left out while the others stay,
    // so the box may come back with fewer entries than the row has rewards, or with none.
    if (auto line = LootBoxEntrySetting::CreateFromEventReward(*reward, box->Id, skin))
      box->BoxEntries.push_back(std::move(line));
    else
      Quelmar::Dev::LogError("Failed to create event reward for Reward: " +
                             std::string(reward->RewardType()));
  }
  return box;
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
  f("fre", FirstReplyAfterEnd);
  f("lb", Leaderboard);
  f("fb", Friendboard);
}

}  // namespace Tovra
