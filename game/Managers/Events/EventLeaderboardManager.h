#pragma once

#include <string>

#include "game/Core/BaseGameManager.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Ranks the players of a live event by the cash that they earn in it.
class EventLeaderboardManager final : public BaseGameManager<EventLeaderboardManager> {
 public:
  // Players of the event's other balance file have a leaderboard of their own.
  static std::string LeaderboardIdOf(const EventSetting& event);
  // That of the event whose rewards the player has yet to collect. Missing until he has joined it.
  static Engine::Ptr<TournamentEventState> ActiveEventLeaderboardState();
};

}  // namespace Tovra
