/*
 * Runs the player's way through goal tournaments: joining, counting places, showing the result and
 * paying the prize. The records live in the saved game, and the static lookups return references
 * into it. Check, run every few seconds and on a ban change, drives it all: it introduces the
 * running tournament, shows or asks for the result of an ended one, and joins again or anew. While
 * an ended one has rewards to collect, TryAutoJoinTournament joins no new one. A request is held
 * until its reply comes, and blocks a second of its kind.
 */
#include "game/Managers/Tournament/TournamentEventManager.h"

#include <algorithm>

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/SideGigs/SideGigManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentReports.h"
#include "game/Managers/Tournament/TournamentScoreManager.h"
#include "game/Managers/Tournament/TournamentSeat.h"
#include "game/Online/ApiRequest.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"

namespace Tovra {
namespace {

using State = TournamentEventManager::State;
using Setting = TournamentEventManager::Setting;

const Engine::ComponentRegistration<TournamentEventManager> RegisteredTournamentEventManager;

constexpr double SecondsBetweenChecks = 10;
// Whoever wants his prize does not wait longer for the last scores.
constexpr int PatienceAfterEnd = 8;

// Picks the first match in the order of the saved list. The reference ends with its record, so
// copy it before anything may erase that.
const State& FirstUncollected(bool isOfEvent) {
  if (const auto& game = GameStateManager::State()) {
    for (const auto& [key, tournament] : game->Challenges->AllTournamentState) {
      if (tournament && tournament->IsLeaderboardEvent() == isOfEvent && tournament->HasUncollectedRewards())
        return tournament;
    }
  }
  return NoRecord<TournamentEventState>;
}

// Takes an empty record too and then gives an empty setting, so the lookups can be chained.
const Setting& SettingOf(const State& tournament) {
  return tournament ? tournament->TournamentSetting() : NoRecord<TournamentEventSetting>;
}

// Compares the record itself, not just its key: one that was erased and created again under the
// same key does not count.
bool IsSaved(const State& tournament) {
  const auto& game = GameStateManager::State();
  return game && FindRecord(game->Challenges->AllTournamentState, tournament->Key) == tournament;
}

bool MayOpenByItself() {
  return FeatureManager::IsOpen(Feature::Tournaments) && !Presentation::Current().IsScreenInTheWay() &&
         !TutorialGates::IsAnyTutorialActive();
}

}  // namespace

TournamentEventManager::TournamentEventManager() = default;
TournamentEventManager::~TournamentEventManager() = default;

// Copies the pointers, so a caller may remove records while going through the result, as
// RemoveStaleStates does.
std::vector<State> TournamentEventManager::AllTournamentsWithState() {
  std::vector<State> tournaments;
  if (!GameStateManager::State()) return tournaments;
  for (const auto& [key, tournament] : GameStateManager::State()->Challenges->AllTournamentState) {
    if (tournament) tournaments.push_back(tournament);
  }
  return tournaments;
}

const State& TournamentEventManager::ActiveTournamentState() {
  const auto& game = GameStateManager::State();
  return game ? game->Challenges->RunningTournament() : NoRecord<TournamentEventState>;
}

const Setting& TournamentEventManager::ActiveTournamentSetting() {
  return SettingOf(ActiveTournamentState());
}

const State& TournamentEventManager::TournamentWithUncollectedRewards() { return FirstUncollected(false); }

const State& TournamentEventManager::UncollectedEventTournamentState() { return FirstUncollected(true); }

const State& TournamentEventManager::UncollectedOrActiveTournamentState() {
  const State& uncollected = TournamentWithUncollectedRewards();
  return uncollected ? uncollected : ActiveTournamentState();
}

const Setting& TournamentEventManager::LiveTournamentSetting() {
  return FirstRecord(EventLookups::Tournaments(),
                     [now = TimeManager::Time()](const auto& tournament) { return tournament.IsLive(now); });
}

// With a limit of 100, a start 100 from now is found, one 101 away is not, and one at this very
// moment is no longer upcoming.
const Setting& TournamentEventManager::NextUpcomingTournament() {
  return FirstRecord(EventLookups::Tournaments(), [now = TimeManager::Time()](const auto& tournament) {
    const std::int64_t wait = tournament.StartTimestamp - now;
    return wait > 0 && wait <= defaultSettings().EventComingSoonLimit;
  });
}

const Setting& TournamentEventManager::LiveOrUpcomingTournament() {
  const Setting& live = LiveTournamentSetting();
  return live ? live : NextUpcomingTournament();
}

const Setting& TournamentEventManager::UncollectedTournamentSetting() {
  return SettingOf(TournamentWithUncollectedRewards());
}

const Setting& TournamentEventManager::UncollectedOrLiveTournamentSetting() {
  return TournamentWithUncollectedRewards() ? UncollectedTournamentSetting() : LiveTournamentSetting();
}

bool TournamentEventManager::IsPlayerEligible() {
  return EconomyQueries::LocationUnlockedCount() > 1 ||
         EconomyQueries::HighestAssignedPlotIndex() >= defaultSettings().TournamentRowUnlockRequirement;
}

// A score that the server has not answered yet shows only among the pending ones. Those count for
// the running tournament alone, since scores of another are not posted.
bool TournamentEventManager::HasParticipated(const State& tournament) {
  if (!tournament) return false;
  if (tournament->Points > 0) return true;
  if (tournament->Leaderboard && tournament->Leaderboard->PlayerScore > 0) return true;
  const auto scores = TournamentScoreManager::Instance();
  return scores && tournament == ActiveTournamentState() && scores->HasPendingScores();
}

bool TournamentEventManager::CanAutoJoinTournament(const Setting& tournament) const {
  return tournament && tournament->IsWithinJoinWindow() && !UncollectedOrActiveTournamentState() &&
         IsPlayerEligible() && !IsJoiningTournament();
}

void TournamentEventManager::TryAutoJoinTournament(std::string_view tournamentId) {
  const Setting& tournament = GameSettingsManager::FindTournament(tournamentId);
  if (_patience.IsOver() && CanAutoJoinTournament(tournament)) AutoJoinTournament(tournament->Key, {});
}

// Answers false at once when there is nothing to leave, a leave or join is under way, or the
// player has scored.
void TournamentEventManager::LeaveTournament(const State& tournament, std::function<void(bool)> onDone) {
  const auto answer = [onDone = std::move(onDone)](bool isOut) {
    if (onDone) onDone(isOut);
  };
  if (!tournament || _leaving || _joining || HasParticipated(tournament)) return answer(false);
  _leaving = TournamentSeat::Ask("leaderboard", *tournament);
  _leaving->SetCallback([this, tournament, answer](const ApiResponse& reply) {
    _leaving.reset();
    const bool hasBoard = tournament->UpdateLeaderboardFromServer(reply, false);
    // All is checked again, for much may change during the wait. If the server counts 40 points,
    // the update has put them into Points, HasParticipated turns true and the player stays. The
    // record may also have been erased meanwhile.
    const bool isOut = hasBoard && !_joining && !HasParticipated(tournament) && IsSaved(tournament);
    if (isOut) {
      TournamentReports::SendLeave(*tournament);
      RemoveTournamentState(tournament->Key);
      GameEvents::Trigger_TournamentChanged();
    }
    answer(isOut);
  });
  _leaving->Send(*this);
}

void TournamentEventManager::CountPlaces(const State& tournament) {
  const bool areKnown = tournament->IsPlaceKnown() && !tournament->HasOldBoard();
  if (_counting || areKnown || !_patienceToCount.IsOver()) return;
  _counting = TournamentSeat::Ask("leaderboard", *tournament);
  _counting->requestTimeout = PatienceAfterEnd;
  _counting->SetCallback([this, tournament](const ApiResponse& reply) {
    // Freed before ShowResult, which may come back to CountPlaces, where a held request would stop
    // it.
    _counting.reset();
    _patienceToCount.Note(!tournament->UpdateLeaderboardFromServer(reply, false));
    ShowResult();
  });
  _counting->Send(*this);
}

void TournamentEventManager::CollectRewardsForTournament(const State& tournament) {
  // A second tap finds nothing. The record may be held by the list alone.
  const State kept = tournament;
  if (!kept || !IsSaved(kept) || !kept->HasTournamentEnded() || !kept->IsPlaceKnown()) return;
  RewardsSource rewards(ERewardSourceType::EVENT_LEADERBOARD, "TournamentReward", ERewardDisplayType::POPUP,
                        FirstLocationId);
  // Without a crate nothing is reported as claimed, but the record goes all the same.
  if (const auto crate = kept->GetEarnedRewardsLootBox()) {
    rewards.OpenLootBox(crate, true);
    TournamentReports::SendClaim(*kept);
  }
  // Marked and erased before the rewards are given, so a call that comes back here meanwhile is
  // turned away by IsSaved. The save comes after both, so the prize and the missing record are
  // written together.
  kept->HasCollectedRewards = true;
  RemoveTournamentState(kept->Key);
  if (!rewards.HoldsNothing()) RewardManager::GiveRewards(rewards);
  SaveRequests::SaveEverywhere();
  GameEvents::Trigger_TournamentChanged();
}

void TournamentEventManager::RemoveTournamentState(std::string_view key) {
  // It may be a text of what is removed.
  if (const auto& game = GameStateManager::State())
    game->Challenges->AllTournamentState.Erase(std::string(key));
}

void TournamentEventManager::ResetAllTournamentData() {
  GameStateManager::State()->Challenges->AllTournamentState = {};
  GameEvents::Trigger_TournamentChanged();
}

void TournamentEventManager::ShowTournamentTutorial() { Presentation::Current().HideAllPopups(); }

// Stale records go first, so that the first check does not meet them. A ban change calls Check at
// once instead of waiting up to ten seconds.
void TournamentEventManager::OnBootupCompleted() {
  RemoveStaleStates();
  GameEvents::OnTournamentBanChanged.Subscribe(*this, &TournamentEventManager::Check);
  Engine::Routines::Every(*this, 0, SecondsBetweenChecks, [this] { Check(); });
}

void TournamentEventManager::RemoveStaleStates() {
  // Without any tournament the document is not the whole one.
  if (EventLookups::Tournaments().empty()) return;
  for (const State& tournament : AllTournamentsWithState()) {
    // Over means that the setting is gone, or that it has ended with nothing left to collect; an
    // ended one with rewards stays until they are collected.
    const bool isOver = !tournament->TournamentSetting() ||
                        (tournament->HasTournamentEnded() && !tournament->HasUncollectedRewards());
    if (isOver && !tournament->IsLeaderboardEvent()) RemoveTournamentState(tournament->Key);
  }
}

void TournamentEventManager::Check() {
  if (!GameStateManager::State()) return;
  Introduce();
  ShowResult();
  const State& active = ActiveTournamentState();
  // The HUD shows his place.
  if (active && active->Points > 0) CountPlaces(active);
  // Only joining waits here; introducing and counting above go on after a failed join.
  if (!_patience.IsOver()) return;
  // A lost seat is asked for directly: CanAutoJoinTournament would refuse, as this tournament is
  // still the active one.
  if (active && active->HasLostSeat()) return AutoJoinTournament(active->Key, {});
  // These schedule tournaments themselves.
  if (SideGigManager::Instance() && SideGigManager::IsEnabled()) return;
  if (const Setting& live = LiveTournamentSetting()) TryAutoJoinTournament(live->Key);
}

void TournamentEventManager::Introduce() {
  const State& tournament = ActiveTournamentState();
  if (!tournament) return;
  const std::string& skin = tournament->TournamentSetting()->SkinId;
  auto& seen = GameStateManager::State()->Challenges->TournamentTypesSeen;
  // Whoever closes it looks for the button.
  if (std::ranges::count(seen, skin) > 0 || !MayOpenByItself()) return;
  // Noted only if the screen really opened; otherwise a later check tries again. Two tournaments
  // of the same skin share one introduction.
  if (Presentation::Current().ShowScreen("PopupTournamentJoin", tournament->Key, "autopopup"))
    seen.push_back(skin);
}

// Unknown places are asked for first, and the reply to CountPlaces leads back here. The popup is
// offered again by later checks as long as the rewards are uncollected and nothing is in the way.
void TournamentEventManager::ShowResult() {
  const State& ended = TournamentWithUncollectedRewards();
  if (!ended) return;
  if (!ended->IsPlaceKnown()) return CountPlaces(ended);
  if (MayOpenByItself()) Presentation::Current().ShowScreen("PopupGoalTournament", ended->Key, "autopopup");
}

}  // namespace Tovra
