#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

class ApiRequest;
class ApiResponse;

// The player's seat on a leaderboard of the server. Tournaments and live events have them alike.
namespace TournamentSeat {

// Any question about the board on which he sits: "leaderboard", "friendboard" or "score".
std::unique_ptr<ApiRequest> Ask(std::string_view what, const TournamentEventState& tournament);
// For a seat. He is ranked among those who have played for as long, in seconds like the time left. Whoever
// has lost his seat brings along what he has.
std::unique_ptr<ApiRequest> Request(const TournamentEventState& tournament, std::int64_t timePlayed,
                                    std::int64_t timeLeft);
// False when the reply gives none, or the record belongs to a saved game that is no longer played.
bool Take(const Engine::Ptr<TournamentEventState>& tournament, const ApiResponse& reply);

}  // namespace TournamentSeat
}  // namespace Tovra
