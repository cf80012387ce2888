#include "game/Core/BaseComponent.h"

#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"

namespace Tovra {

const Engine::Ptr<GameState>& BaseComponent::gameState() {
  static const Engine::Ptr<GameState> none;
  return gameStateManager() ? GameStateManager::State() : none;
}

Engine::Ptr<CountryState> BaseComponent::countryState() const {
  return gameState() ? gameState()->CurrentCountryState() : nullptr;
}

Engine::Ptr<GrowLocationState> BaseComponent::locationState() const {
  return gameState() ? gameState()->CurrentLocationState() : nullptr;
}

}  // namespace Tovra
