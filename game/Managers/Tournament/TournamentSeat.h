#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Language.h"

namespace Tovra {

class ApiRequest;
class ApiResponse;

// What came of joining a tournament, or the leaderboard of an event.
struct JoinTournamentResult {
  static JoinTournamentResult Refused(const Language::Text& reason) {
    return {.Error = Language::Lookup(reason)};
  }

  bool Success() const { return !AssignedLeaderboardId.empty(); }

  std::string AssignedLeaderboardId{};
  // What the server calls the player.
  std::string Nickname{};
  Engine::Ptr<TournamentLeaderboardState> Leaderboard{};
  // In the player's language; empty where nothing went wrong.
  std::string Error{};
};

// The player's seat on a leaderboard of the server. Tournaments and live events have them alike.
namespace TournamentSeat {

// Any question about the board on which he sits: "leaderboard", "friendboard" or "score".
std::unique_ptr<ApiRequest> Ask(std::string_view what, const TournamentEventState& tournament);
using OnJoined = std::function<void(const JoinTournamentResult&)>;

// For a seat. He is ranked among those who have played for as long, in seconds like the time left. Whoever
// has lost his seat brings along what he has.
std::unique_ptr<ApiRequest> Request(const TournamentEventState& tournament, std::int64_t timePlayed,
                                    std::int64_t timeLeft);
// Of a reply that has been taken. A server may say why it gives none.
JoinTournamentResult ResultOf(const TournamentEventState& tournament, const ApiResponse& reply,
                              const Language::Text& failure);
// False when the reply gives none, or the record belongs to a saved game that is no longer played.
bool Take(const Engine::Ptr<TournamentEventState>& tournament, const ApiResponse& reply);

}  // namespace TournamentSeat
}  // namespace Tovra
