/*
 * Decides from the played game whether the player has got beyond the location, table and milestone
 * that a tutorial trigger names.
 */
#include "game/Core/PlayedGame.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlayerStanding.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {

bool TutorialTriggerSettings::AreConditionsMet() const {
  const auto& state = PlayedGame::State();
  if (!state) return false;
  if (state->CurrentLocationId != LocationId) {
    const auto& own = GameSettingsManager::FindLocation(LocationId);
    const auto& highest =
        GameSettingsManager::FindLocation(PlayerStanding::Current().HighestUnlockedLocation());
    // A higher location by Order is enough, even if this one has no saved state. The test is
    // skipped while the player is in the location itself.
    if (own && highest && own->Order < highest->Order) return true;
  }
  const auto& location = state->FindLocationState(LocationId);
  if (!location) return false;
  if (location->PrestigeCount > 1) return true;
  const auto table = location->FindPlot(TableNumber);
  // The count must exceed the number: with MilestoneNumber 2, the table needs 3 milestones.
  return table && table->IsAssigned() && table->MilestoneCount() > MilestoneNumber;
}

}  // namespace Tovra
