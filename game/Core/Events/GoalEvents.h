/*
 * Declares events about goals, crates and tournaments, each with an inline function that raises
 * it. These functions check nothing: whether a target is met or a reward was collected is decided
 * by the caller, and calling twice raises the event twice. Some events carry the record concerned,
 * others only call listeners to look again.
 */
#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// Goals, rewards and leaderboards.
namespace Tovra::GameEvents {

// Passes the crate's setting, which does not tell what this opening yielded.
extern Engine::Event<const Engine::Ptr<LootBoxSetting>&> OnCrateOpened;
inline void Trigger_OnCrateOpened(const Engine::Ptr<LootBoxSetting>& crate) { OnCrateOpened.Raise(crate); }

extern Engine::Event<> OnDailyRewardCollected;
inline void Trigger_OnDailyRewardCollected() { OnDailyRewardCollected.Raise(); }

extern Engine::Event<> OnGoalsChanged;
inline void Trigger_OnGoalsChanged() { OnGoalsChanged.Raise(); }

// The number is the gain alone: going from 40 to 55 points is passed as 15, together with its
// source.
extern Engine::Event<int, const std::string&> OnGoalPointsEarned;
inline void Trigger_OnGoalPointsEarned(int delta, const std::string& source) {
  OnGoalPointsEarned.Raise(delta, source);
}

// Does not say which goal; OnEventRewardGoalHasHitTargetValue passes the goal itself.
extern Engine::Event<> OnGoalTargetReached;
inline void Trigger_OnGoalTargetReached() { OnGoalTargetReached.Raise(); }

// True means that the leaderboard is available.
extern Engine::Event<bool> OnLeaderboardStateChange;
inline void Trigger_OnLeaderboardStateChange(bool isLeaderboardAvailable) {
  OnLeaderboardStateChange.Raise(isLeaderboardAvailable);
}

// Brings the updated tournament leaderboard along, whereas OnLeaderboardDataUpdated leaves
// listeners to fetch theirs.
extern Engine::Event<const Engine::Ptr<TournamentLeaderboardState>&> OnEventLeaderboardDataUpdated;
inline void Trigger_OnEventLeaderboardDataUpdated(const Engine::Ptr<TournamentLeaderboardState>& state) {
  OnEventLeaderboardDataUpdated.Raise(state);
}

extern Engine::Event<> OnLeaderboardDataUpdated;
inline void Trigger_OnLeaderboardDataUpdated() { OnLeaderboardDataUpdated.Raise(); }

// The server has excluded the player from tournaments.
extern Engine::Event<> OnTournamentBanChanged;
// Carries no flag, so a listener has to ask for the ban itself.
inline void Trigger_TournamentBanChanged() { OnTournamentBanChanged.Raise(); }

// The player has joined a tournament, left it or collected its rewards.
extern Engine::Event<> OnTournamentChanged;
// One event serves joining, leaving and collecting, so listeners must read the state to tell them
// apart.
inline void Trigger_TournamentChanged() { OnTournamentChanged.Raise(); }

// The server has booked that many points for a tournament's goal.
extern Engine::Event<const std::string&, int> OnTournamentScored;
inline void Trigger_TournamentScored(const std::string& goalId, int points) {
  OnTournamentScored.Raise(goalId, points);
}

extern Engine::Event<const Engine::Ptr<EventState>&> OnEventPremiumPassBought;
inline void TriggerEventPremiumBassBought(const Engine::Ptr<EventState>& eventState) {
  OnEventPremiumPassBought.Raise(eventState);
}

// Daily and weekly crates have separate events; a listener for both must subscribe twice.
extern Engine::Event<> OnDailyGoalCrateClaimed;
inline void TriggerDailyGoalCrateClaimed() { OnDailyGoalCrateClaimed.Raise(); }

extern Engine::Event<> OnWeeklyGoalCrateClaimed;
inline void TriggerWeeklyGoalCrateClaimed() { OnWeeklyGoalCrateClaimed.Raise(); }

extern Engine::Event<const Engine::Ptr<EventRewardGoalState>&> OnEventRewardGoalHasHitTargetValue;
inline void TriggerEventRewardGoalHasHitTargetValue(
    const Engine::Ptr<EventRewardGoalState>& eventRewardGoal) {
  OnEventRewardGoalHasHitTargetValue.Raise(eventRewardGoal);
}

}  // namespace Tovra::GameEvents
