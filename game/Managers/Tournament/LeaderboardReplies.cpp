
/*
 * Takes leaderboards out of server replies and stores them in the state of a tournament. A shared
 * helper parses the board, stamps it with the trusted time and shortens it for the player; without
 * a board the old one stays. The main update also notes bans and clears the leaderboard id on an
 * unknown reply, and its result tells the caller whether a new board came.
 */
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/TrustedClock.h"
#include "game/Online/ApiResponse.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/Util/JsonHelper.h"

namespace Tovra {
namespace {

using Table = Engine::Ptr<TournamentLeaderboardState>;

Table ReadBoard(const ApiResponse& reply, std::string_view playerId) {
  const Table board = reply.ContainsKey("leaderboard")
                          ? JsonHelper::Deserialize<TournamentLeaderboardState>(reply.Get("leaderboard").Text)
                          : nullptr;
  if (!board) return {};
  board->UpdatedTs = TrustedClock::Time();
  board->Shorten(playerId);
  return board;
}

}  // namespace

bool TournamentEventState::UpdateLeaderboardFromServer(const ApiResponse& reply,
                                                       bool isEventCashLeaderboard) {
  // Noted once, by the first reply after the end, even if that brings no board.
  if (FirstReplyAfterEnd == 0 && HasTournamentEnded()) FirstReplyAfterEnd = TrustedClock::Time();
  if (reply.ContainsKey("banned")) {
    // Whoever hears of it may ask the server again at once.
    if (!std::exchange(gameState()->Account->IsTournamentBanned, true))
      GameEvents::Trigger_TournamentBanChanged();
    return false;
  }
  if (reply.IsUnknown()) LeaderboardId.clear();
  const Table board = ReadBoard(reply, gameState()->Account->PlayerID());
  if (!board) return false;
  Leaderboard = board;
  // The score on the server's board replaces the local one, and HasParticipated goes by it.
  Points = board->PlayerScore;
  if (isEventCashLeaderboard) GameEvents::Trigger_OnEventLeaderboardDataUpdated(board);
  return true;
}

bool TournamentEventState::UpdateFriendLeaderboardFromServer(const ApiResponse& reply) {
  const Table board = ReadBoard(reply, gameState()->Account->PlayerID());
  if (board) Friendboard = board;
  return bool(board);
}

}  // namespace Tovra
