#include "game/Core/BaseComponent.h"

#include "game/Managers/GameStateManager.h"

namespace Tovra {

const Engine::Ptr<GameState>& BaseComponent::gameState() {
  static const Engine::Ptr<GameState> none;
  return gameStateManager() ? GameStateManager::State() : none;
}

}  // namespace Tovra
