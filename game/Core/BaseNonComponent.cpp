#include "game/Core/BaseNonComponent.h"

#include "game/Managers/GameStateManager.h"

namespace Tovra {

const Engine::Ptr<GameState>& BaseNonComponent::gameState() { return GameStateManager::State(); }

}  // namespace Tovra
