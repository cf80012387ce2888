/*
 * Shows the button to everyone outside the test group, and to its members once their highest
 * visited location reaches the minimum in the default settings.
 */
#include "game/Managers/Store/GemsButtonsTestGroupChecker.h"

#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"

namespace Tovra::GemsButtonsTestGroupChecker {

bool ShouldShowGemButton(std::string_view testGroup) {
  return !TestGroupManager::IsInGroup(testGroup) ||
         BaseComponent::gameState()->GetHighestVisitedLocationId() >=
             BaseComponent::defaultSettings().MinUnlockedLocation;
}

}  // namespace Tovra::GemsButtonsTestGroupChecker
