#include "game/Setting/Features/TutorialTriggerSettings.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Managers/GameStateQuery.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {

void TutorialTriggerSettings::Fields(Engine::FieldList& f) {
  f("id", TutorialId);
  f("l", LocationId);
  f("t", TableNumber);
  f("m", MilestoneNumber);
}

Engine::Ptr<TutorialTriggerSettings> TutorialTriggerSettings::ById(std::string_view id) {
  if (id.empty()) return nullptr;
  const auto& triggers = GameSettingsManager::Settings().TutorialTriggers;
  const auto found = std::ranges::find_if(triggers, [&](const auto& row) { return row->TutorialId == id; });
  return found == triggers.end() ? nullptr : *found;
}

bool TutorialTriggerSettings::AreConditionsMet() const {
  const auto& state = BaseNonComponent::gameState();
  if (!state) return false;
  if (state->CurrentLocationId != LocationId) {
    const auto& own = GameSettingsManager::FindLocation(LocationId);
    const auto& highest = GameSettingsManager::FindLocation(GameStateQuery::HighestUnlockedLocation());
    if (own && highest && own->Order < highest->Order) return true;
  }
  const auto& location = state->FindLocationState(LocationId);
  if (!location) return false;
  if (location->PrestigeCount > 1) return true;
  const auto table = location->FindPlot(TableNumber);
  return table && table->IsAssigned() && table->MilestoneCount() > MilestoneNumber;
}

}  // namespace Tovra
