#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/PastMoment.h"

namespace Tovra {

// One player's place on a leaderboard.
struct TournamentLeaderboardRow : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // The server has nothing to tell of the rivals that it makes up.
  bool HasProfile() const { return !PlayerId.empty() && !PlayerId.starts_with("rival-"); }

  std::string PlayerId;
  std::string PictureUrl;
  std::string Avatar;
  std::string Nickname;
  double Score = 0;
  int Rank = 0;
  PastMoment UpdatedTs;
};

// A leaderboard, as the server sends it and as it is saved.
struct TournamentLeaderboardState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // Another's server may send as many rows as it likes, and every save writes them. The player's own stays.
  void Shorten(std::string_view playerId);

  // When the game took it over; the server does not send this.
  PastMoment UpdatedTs;
  std::vector<Engine::Ptr<TournamentLeaderboardRow>> TopRows;
  std::vector<Engine::Ptr<TournamentLeaderboardRow>> SurroundingRows;
  std::vector<Engine::Ptr<TournamentLeaderboardRow>> AllPlayers;
  int PlayerRank = 0;
  double PlayerScore = 0;
};

}  // namespace Tovra
