/*
 * Asks the server for a seat in a live tournament and puts the reply into the saved record. The
 * same path serves a first join and the return of a player who has lost his seat. Refusals found
 * here are answered at once, the others when the reply comes. While the request is held, further
 * joins are refused and LeaveTournament answers false.
 */
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Managers/Tournament/TournamentSeat.h"
#include "game/Online/ApiRequest.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {
namespace {

constexpr Language::Text NotFound{"tournament_not_found", "Tournament not active, try again later."};
constexpr Language::Text AlreadyIn{"tournament_already_join", "Already joined tournament"};
constexpr Language::Text Failed{"tournament_join_error", "Error joining tournament, try again later."};

constexpr auto Refused = JoinTournamentResult::Refused;

}  // namespace

void TournamentEventManager::AutoJoinTournament(std::string_view tournamentId,
                                                TournamentSeat::OnJoined callback) {
  const auto answer = [callback = std::move(callback)](const JoinTournamentResult& result) {
    if (callback) callback(result);
  };
  const Setting setting = GameSettingsManager::FindTournament(tournamentId);
  const auto& game = GameStateManager::State();
  if (!setting || !setting->IsLive() || !game) return answer(Refused(NotFound));
  const State tournament = game->Challenges->FindOrCreateTournamentState(setting->Key);
  if (tournament->HasJoinedTournament() && !tournament->HasLostSeat()) return answer(Refused(AlreadyIn));
  if (_joining) return answer(Refused(Failed));

  // His prizes are those of the tier in which he began.
  if (!tournament->HasLostSeat())
    tournament->AssignedTier = GameSettingsManager::TournamentTier(setting->RewardGroup);
  // A returning player brings the time he has already spent in the event; a first join sends 0.
  const std::int64_t timePlayed = tournament->HasLostSeat() ? tournament->TimeInEvent() : 0;
  _joining = TournamentSeat::Request(*tournament, timePlayed, setting->TimeRemaining());
  _joining->SetCallback([this, tournament, answer](const ApiResponse& reply) {
    // Freed first, so that listeners and the caller see the join as over.
    _joining.reset();
    // Read before Take, which may mark the record as joined. Only a first join deals out goals;
    // after a lost seat the old ones go on.
    const bool isNew = !tournament->HasJoinedTournament();
    const bool isIn = TournamentSeat::Take(tournament, reply);
    const JoinTournamentResult result = TournamentSeat::ResultOf(*tournament, reply, Failed);
    if (isIn) {
      if (isNew) TournamentGoalManager::AssignAvailableGoals();
      GameEvents::Trigger_TournamentChanged();
      Introduce();
    }
    // Whoever is banned may be pardoned, and asks with few words.
    _patience.Note(!result.Success() && !GameStateManager::State()->Account->IsTournamentBanned);
    // Comes last, so the caller finds seat, goals and waiting time already settled.
    answer(result);
  });
  _joining->Send(*this);
}

}  // namespace Tovra
