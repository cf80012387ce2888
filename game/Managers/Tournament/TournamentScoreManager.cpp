/*
 * Posts the scores of goals to the server, one at a time. SubmitScoreForGoal queues a score,
 * PostNext sends the first valid one, and Receive books the reply before PostNext goes on to the
 * next. A failed post comes back to the queue after a pause. Scores hold their tournament, and one
 * whose tournament is no longer running when its turn comes is dropped.
 */
#include "game/Managers/Tournament/TournamentScoreManager.h"

#include <cmath>

#include "engine/Core/Guid.h"
#include "engine/Records/EnumNames.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentSeat.h"
#include "game/Online/ApiRequest.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TournamentScoreManager> RegisteredTournamentScoreManager;

// A score is tried again after up to five counted failures; the sixth drops it.
constexpr int MostFailures = 5;
constexpr std::size_t IdLetters = 8;
constexpr double SecondsBeforeRetry = 30;

// Halves of a step go to the even side. No score leaves the range of an int.
int ScoreOf(const GoalState& goal) {
  // A drop of 10 gives 20 points for 2.5 steps and 40 for 3.5. A negative product becomes 0, and
  // PostNext drops such a score.
  const double steps = std::nearbyint(static_cast<float>(goal.ProgressDeltaFromStart()));
  constexpr double Most = std::numeric_limits<int>::max();
  return static_cast<int>(std::clamp(goal.GoalPointDrop * steps, 0.0, Most));
}

}  // namespace

TournamentScoreManager::TournamentScoreManager() = default;
TournamentScoreManager::~TournamentScoreManager() = default;

void TournamentScoreManager::SubmitScoreForGoal(const GoalState& goal) {
  if (!goal.goalSetting()) return;
  // The id is made once and stays with the score through each retry, so the server gets the same
  // one again.
  _pending.push_back({TournamentEventManager::ActiveTournamentState(), Engine::NewGuid().substr(0, IdLetters),
                      goal.GoalId, ScoreOf(goal), goal.GameTimeToComplete()});
  PostNext();
}

void TournamentScoreManager::PostNext() {
  // Goes round only while scores are dropped: the first one sent sets _request, which ends the
  // loop. The callback starts it again.
  while (!_request && !_pending.empty()) {
    TournamentScoreData score = std::move(_pending.front());
    _pending.erase(_pending.begin());
    const auto& tournament = score.Tournament;
    // Another one may have begun while it waited.
    if (!tournament || tournament != TournamentEventManager::ActiveTournamentState()) continue;
    if (score.Score < 1 || score.GoalId.empty()) continue;
    _request = TournamentSeat::Ask("score", *tournament);
    _request->AddField("scoreId", score.Id);
    _request->AddField("goalId", score.GoalId);
    // This goal is not in the number yet, as the count grows only when the reply is accepted.
    _request->AddField("goalsCleared", std::to_string(tournament->TotalGoalsCleared));
    _request->AddField("points", std::to_string(score.Score));
    _request->AddField("avatar", gameState()->Account->GetCurrentAvatarKey());
    _request->SetCallback([this, score](const ApiResponse& reply) {
      _request.reset();
      Receive(score, reply);
      PostNext();
    });
    _request->Send(*this);
  }
}

// Takes the score by value, so that its failures can be counted here and it can be moved into
// TryLater.
void TournamentScoreManager::Receive(TournamentScoreData score, const ApiResponse& reply) {
  const auto& tournament = score.Tournament;
  AnalyticsParameters parameters = {{"goal_id", score.GoalId},
                                    {"tournament_id", tournament->Key},
                                    {"tournament_tier", tournament->AssignedTier},
                                    {"tournament_leaderboard", tournament->LeaderboardId}};
  if (!tournament->UpdateLeaderboardFromServer(reply, false)) {
    // The whole answer may name the other players.
    parameters.Add(
        {{"server_message", reply.Get("error").Text}, {"server_error", Engine::EnumName(reply.Error())}});
    AnalyticsManager::Send("tournament_goal_score_error", parameters);
    // Only a reply that is an answer counts as a failure; after others the score is retried
    // without limit.
    if (reply.IsAnswer()) score.SubmitFailCount++;
    return TryLater(std::move(score));
  }
  tournament->TotalGoalsCleared++;
  int& total = gameState()->Totals->TotalTournamentPointsEarned;
  total = SafeConvert::SaturatingAdd(total, score.Score);
  parameters.Add({{"gametime_to_finish", score.TimeToComplete},
                  {"tournament_goals_cleared", tournament->TotalGoalsCleared},
                  {"tournament_session_count", tournament->EventSessionNumber()},
                  {"tournament_gems_spent", tournament->GemsSpentInEvent},
                  {"tournament_rank", tournament->PlayerRank()},
                  {"tournament_points", tournament->Points}});
  AnalyticsManager::Send("tournament_goal_score", parameters);
  GameEvents::Trigger_TournamentScored(score.GoalId, score.Score);
}

void TournamentScoreManager::TryLater(TournamentScoreData score) {
  if (score.SubmitFailCount > MostFailures) return;
  // Counts the scores that wait for their retry and are in neither the queue nor a request.
  _scheduledRetryCount++;
  Engine::Routines::After(*this, SecondsBeforeRetry, [this, score = std::move(score)] {
    _scheduledRetryCount--;
    // Goes behind the scores queued meanwhile, and PostNext checks its tournament afresh.
    _pending.push_back(score);
    PostNext();
  });
}

}  // namespace Tovra
