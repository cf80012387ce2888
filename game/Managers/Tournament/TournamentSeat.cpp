/*
 * Builds the calls about a player's place on a server leaderboard and writes the answers into the
 * tournament's record. Ask and Request fill in the fields and leave the sending to the caller. A
 * reply to Request goes first to Take, which changes the record and the account, and then to
 * ResultOf, which sums it up for whoever asked. Both judge by the "groupId" of the reply: without
 * one there is no seat.
 */
#include "game/Managers/Tournament/TournamentSeat.h"

#include "engine/Core/NumberText.h"
#include "engine/Storage/Preferences.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentReports.h"
#include "game/Online/ApiRequest.h"
#include "game/Saving/LocalCopies.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra::TournamentSeat {

// Needs a loaded game, since the player's id comes from its account. As the id is set here,
// ApiRequest does not fill in one of its own.
std::unique_ptr<ApiRequest> Ask(std::string_view what, const TournamentEventState& tournament) {
  auto request = std::make_unique<ApiRequest>(std::string("players/tournament/").append(what));
  request->AddField("eventId", tournament.Key);
  request->AddField("leaderboardId", tournament.LeaderboardId);
  request->AddField("playerId", GameStateManager::State()->Account->PlayerID());
  // Live events show everybody.
  if (tournament.IsLeaderboardEvent()) request->AddField("isFull", "1");
  return request;
}

std::unique_ptr<ApiRequest> Request(const TournamentEventState& tournament, std::int64_t timePlayed,
                                    std::int64_t timeLeft) {
  GameState& game = *GameStateManager::State();
  auto request = std::make_unique<ApiRequest>("players/tournament/autoJoin");
  request->AddField("eventId", tournament.Key);
  request->AddField("nickname", game.Account->PlayerName);
  request->AddField("tierId", tournament.AssignedTier);
  // Whoever is banned goes on asking, as he may be pardoned. His whole game would be too much each time.
  const auto saved = [] { return Engine::Preferences::Current().GetString(LocalCopies::GameDataPrefsKey); };
  request->AddField("state", game.Account->IsTournamentBanned ? "" : saved());
  request->AddField("avatar", game.Account->GetCurrentAvatarKey());
  // The server does not know the calendar, and some events begin for each player at a time of his own.
  request->AddField("timePlayed", std::to_string(timePlayed));
  request->AddField("timeLeft", std::to_string(timeLeft));
  if (tournament.HasLostSeat()) request->AddField("points", Engine::FixedText(tournament.Points, 0));
  return request;
}

JoinTournamentResult ResultOf(const TournamentEventState& tournament, const ApiResponse& reply,
                              const Language::Text& failure) {
  JoinTournamentResult result{.AssignedLeaderboardId = reply.Get("groupId").Text,
                              .Nickname = reply.Get("nickname").Text,
                              .Leaderboard = tournament.Leaderboard};
  // Success looks at the assigned id alone. A reply with a nickname but no "groupId" thus ends in
  // the refusal below, which drops the nickname and the leaderboard as well.
  if (result.Success()) return result;
  result = JoinTournamentResult::Refused(failure);
  // The server's own words replace the given failure text if both keys are there.
  if (reply.ContainsKey("error") && reply.ContainsKey("message")) result.Error = reply.Get("message").Text;
  return result;
}

bool Take(const Engine::Ptr<TournamentEventState>& tournament, const ApiResponse& reply) {
  const auto& game = GameStateManager::State();
  // Another saved game may have been loaded while the reply was on its way. The record now found
  // under this key has to be the one passed in, or the answer would go into a game that is over.
  if (!game || FindRecord(game->Challenges->AllTournamentState, tournament->Key) != tournament) return false;
  const std::string id = reply.Get("groupId").Text;
  if (id.empty()) {
    // It may say that he is banned.
    tournament->UpdateLeaderboardFromServer(reply, false);
    return false;
  }
  // Remembered before the id is overwritten. Whoever gets a seat again keeps his join time,
  // session count and cleared goals, which start afresh for a first seat.
  const bool isNew = !tournament->HasJoinedTournament();
  tournament->LeaderboardId = id;
  if (isNew) {
    tournament->JoinedTimestamp = TimeManager::Time();
    tournament->SessionCountAtStart = game->Account->SessionCount;
    tournament->TotalGoalsCleared = 0;
    tournament->HasSeenTutorial = false;
  }
  tournament->UpdateLeaderboardFromServer(reply, tournament->IsLeaderboardEvent());
  if (isNew) TournamentReports::SendJoin(*tournament);
  // The server's name fills a gap; one that the player has set himself stays.
  if (const std::string name = reply.Get("nickname").Text; !game->Account->HasSetPlayerName && !name.empty())
    game->Account->SetPlayerName(name, true);
  return true;
}

}  // namespace Tovra::TournamentSeat
