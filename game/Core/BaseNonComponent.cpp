/*
 * Finds the player's current location through the loaded game, which must be there before
 * locationState() is called.
 */
#include "game/Core/BaseNonComponent.h"

#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"

namespace Tovra {

const Engine::Ptr<GameState>& BaseNonComponent::gameState() { return GameStateManager::State(); }

Engine::Ptr<GrowLocationState> BaseNonComponent::locationState() {
  return gameState()->CurrentLocationState();
}

}  // namespace Tovra
