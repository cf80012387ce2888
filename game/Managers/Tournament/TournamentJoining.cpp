#include "engine/Storage/Preferences.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Managers/Tournament/TournamentReports.h"
#include "game/Online/ApiRequest.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Language.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/Util/JsonHelper.h"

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
  const State tournament = game->FindOrCreateTournamentState(setting->Key);
  if (tournament->HasJoinedTournament())
    return answer(Refused({"tournament_already_join", "Already joined tournament"}));
  if (_joining) return answer(Refused(Failed));

  tournament->AssignedTier = GameSettingsManager::TournamentTier(setting->RewardGroup);
  _joining = std::make_unique<ApiRequest>("players/tournament/autoJoin");
  _joining->AddField("eventId", tournament->Key);
  _joining->AddField("nickname", game->PlayerName);
  _joining->AddField("tierId", tournament->AssignedTier);
  _joining->AddField("state", Engine::Preferences::Current().GetString(LocalCopies::GameDataPrefsKey));
  _joining->AddField("avatar", game->GetCurrentAvatarKey());
  // The server does not know the calendar.
  _joining->AddField("timeLeft", std::to_string(setting->TimeRemaining()));
  _joining->SetCallback([this, tournament, answer](const ApiResponse& reply) {
    _joining.reset();
    const JoinTournamentResult result = ReadJoining(reply);
    if (result.Success()) Join(tournament, reply);
    answer(result);
  });
  _joining->Send(*this);
}

void TournamentEventManager::Join(const State& tournament, const ApiResponse& reply) {
  GameState& game = *GameStateManager::State();
  // The record has gone meanwhile, as with another saved game.
  if (FindRecord(game.AllTournamentState, tournament->Key) != tournament) return;
  tournament->JoinedTimestamp = TimeManager::Time();
  tournament->LeaderboardId = reply.Get("groupId").Text;
  if (reply.ContainsKey("leaderboard")) {
    tournament->Leaderboard =
        JsonHelper::Deserialize<TournamentLeaderboardState>(reply.Get("leaderboard").Text);
  }
  tournament->SessionCountAtStart = game.SessionCount;
  tournament->TotalGoalsCleared = 0;
  tournament->HasSeenTutorial = false;
  TournamentReports::SendJoin(*tournament);
  if (const std::string name = reply.Get("nickname").Text; !game.HasSetPlayerName && !name.empty())
    game.SetPlayerName(name, true);
  TournamentGoalManager::AssignAvailableGoals();
  GameEvents::Trigger_TournamentChanged();
  Introduce();
}

}  // namespace Tovra
