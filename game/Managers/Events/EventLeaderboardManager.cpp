#include "game/Managers/Events/EventLeaderboardManager.h"

#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {

std::string EventLeaderboardManager::LeaderboardIdOf(const EventSetting& event) {
  return event.UsesAltBalanceKey() ? event.Key + "__" + event.BalanceKey() : event.Key;
}

Engine::Ptr<TournamentEventState> EventLeaderboardManager::ActiveEventLeaderboardState() {
  const auto& event = EventManager::ActivePlayerEvent();
  if (!event || !event->eventSetting()) return {};
  const auto& board =
      FindRecord(GameStateManager::State()->AllTournamentState, LeaderboardIdOf(*event->eventSetting()));
  return board && board->HasJoinedTournament() && !board->HasCollectedRewards ? board : nullptr;
}

}  // namespace Tovra
