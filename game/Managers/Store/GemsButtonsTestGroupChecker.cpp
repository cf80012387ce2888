#include "game/Managers/Store/GemsButtonsTestGroupChecker.h"

#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupManager.h"

namespace Tovra::GemsButtonsTestGroupChecker {

bool ShouldShowGemButton() {
  return !TestGroupManager::IsInGroup("gems_skip_disable") ||
         BaseComponent::gameState()->GetHighestVisitedLocationId() >=
             BaseComponent::defaultSettings().MinUnlockedLocation;
}

}  // namespace Tovra::GemsButtonsTestGroupChecker
