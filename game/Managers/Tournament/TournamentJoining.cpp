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
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {
namespace {

constexpr Language::Text Failed{"tournament_join_error", "Error joining tournament, try again later."};

JoinTournamentResult Refused(const Language::Text& reason) { return {.Error = Language::Lookup(reason)}; }

JoinTournamentResult ReadJoining(const ApiResponse& reply) {
  JoinTournamentResult result{.AssignedLeaderboardId = reply.Get("groupId").Text};
  if (result.Success()) return result;
  result = Refused(Failed);
  if (reply.ContainsKey("error") && reply.ContainsKey("message")) result.Error = reply.Get("message").Text;
  return result;
}

}  // namespace

void TournamentEventManager::AutoJoinTournament(std::string_view tournamentId,
                                                std::function<void(const JoinTournamentResult&)> callback) {
  const auto answer = [callback = std::move(callback)](const JoinTournamentResult& result) {
    if (callback) callback(result);
  };
  const Setting setting = GameSettingsManager::FindTournament(tournamentId);
  const auto& game = GameStateManager::State();
  if (!setting || !setting->IsLive() || !game)
    return answer(Refused({"tournament_not_found", "Tournament not active, try again later."}));
  const State tournament = game->Challenges->FindOrCreateTournamentState(setting->Key);
  if (tournament->HasJoinedTournament() && !tournament->HasLostSeat())
    return answer(Refused({"tournament_already_join", "Already joined tournament"}));
  if (_joining) return answer(Refused(Failed));

  // His prizes are those of the tier in which he began.
  if (!tournament->HasLostSeat())
    tournament->AssignedTier = GameSettingsManager::TournamentTier(setting->RewardGroup);
  const std::int64_t timePlayed = tournament->HasLostSeat() ? tournament->TimeInEvent() : 0;
  _joining = TournamentSeat::Request(*tournament, timePlayed, setting->TimeRemaining());
  _joining->SetCallback([this, tournament, answer](const ApiResponse& reply) {
    _joining.reset();
    const JoinTournamentResult result = ReadJoining(reply);
    const bool isNew = !tournament->HasJoinedTournament();
    if (TournamentSeat::Take(tournament, reply)) {
      if (isNew) TournamentGoalManager::AssignAvailableGoals();
      GameEvents::Trigger_TournamentChanged();
      Introduce();
    }
    answer(result);
  });
  _joining->Send(*this);
}

}  // namespace Tovra
