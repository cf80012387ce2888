#include "game/Managers/Store/WebShopManager.h"

#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {

bool WebShopManager::IsAvailable() {
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  const auto& game = BaseNonComponent::gameState();
  const auto& location = game && defaults.WebShopEnabled
                             ? game->FindLocationState(defaults.WebShopLocationRequirement)
                             : Engine::Ptr<GrowLocationState>();
  if (!location || !location->IsUnlocked) return false;
  const int renovations = defaults.WebShopLocationPrestigeCountRequirement;
  if (location->PrestigeCount != renovations) return location->PrestigeCount > renovations;
  const auto table = location->FindPlot(defaults.WebShopTableRequirement);
  return table && table->IsAssigned();
}

}  // namespace Tovra
