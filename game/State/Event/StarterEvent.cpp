/*
 * Runs the starter event from a start time saved with the player's challenges, where a value below
 * 1 means that it hasn't begun. With no game loaded, nothing waits and Begin does nothing.
 */
#include "game/State/Event/StarterEvent.h"

#include "game/Core/PlayedGame.h"
#include "game/Core/TrustedClock.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra {

bool StarterEvent::Waits(const EventSetting& event) {
  const auto& game = PlayedGame::State();
  return game && event.IsStarterEvent() && game->Challenges->StarterEventStartTime < 1;
}

void StarterEvent::Begin(const EventSetting& event) {
  if (Waits(event)) PlayedGame::State()->Challenges->StarterEventStartTime = TrustedClock::Time();
}

// Waits is asked before HasEventEnded, because an event that hasn't begun has no end to check.
bool StarterEvent::MayJoinEarly(const EventSetting& event) {
  return event.IsStarterEvent() && EventQueries::IsPlayerEligibleForStarterEvent() &&
         !PlayedGame::State()->Challenges->HasCompletedStarterEvent &&
         (Waits(event) || !event.HasEventEnded());
}

}  // namespace Tovra
