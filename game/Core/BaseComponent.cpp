/*
 * Gives the played game by reference, or a static null while its manager is gone.
 */
#include "game/Core/BaseComponent.h"

#include "game/Core/PlayedGame.h"

namespace Tovra {

const Engine::Ptr<GameState>& BaseComponent::gameState() {
  static const Engine::Ptr<GameState> none;
  return gameStateManager() ? PlayedGame::State() : none;
}

}  // namespace Tovra
