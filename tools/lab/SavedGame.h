#pragma once

#include "game/Core/BaseComponent.h"
#include "game/State/GameState.h"

namespace Tools::Lab {

// Of the player whose game is running.
inline Tovra::GameState& State() { return *Tovra::BaseComponent::gameState(); }

}  // namespace Tools::Lab
