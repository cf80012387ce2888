/*
 * Hands components the player's current country and location from the game state; BaseComponent
 * answers null while there is no state, whereas BaseNonComponent needs one to be there.
 */
#include "game/Core/BaseComponent.h"
#include "game/Core/BaseNonComponent.h"
#include "game/State/GameState.h"

namespace Tovra {

Engine::Ptr<GrowLocationState> BaseNonComponent::locationState() {
  return gameState()->CurrentLocationState();
}

Engine::Ptr<CountryState> BaseComponent::countryState() const {
  return gameState() ? gameState()->CurrentCountryState() : nullptr;
}

Engine::Ptr<GrowLocationState> BaseComponent::locationState() const {
  return gameState() ? gameState()->CurrentLocationState() : nullptr;
}

}  // namespace Tovra
