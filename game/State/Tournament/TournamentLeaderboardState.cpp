#include "game/State/Tournament/TournamentLeaderboardState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TournamentLeaderboardRow::Fields(Engine::FieldList& f) {
  f("playerId", PlayerId);
  f("pic", PictureUrl);
  f("avatar", Avatar);
  f("name", Nickname);
  f("score", Score);
  f("rank", Rank);
  f("updatedTs", UpdatedTs);
}

void TournamentLeaderboardState::Fields(Engine::FieldList& f) {
  f("ts", UpdatedTs);
  f("top", TopRows);
  f("surrounding", SurroundingRows);
  f("allPlayers", AllPlayers);
  f("playerRank", PlayerRank);
  f("playerScore", PlayerScore);
}

}  // namespace Tovra
