#pragma once

#include "engine/Records/Ptr.h"
#include "engine/Scene/Component.h"
#include "game/Core/CommonServices.h"

namespace Tovra {

// The base of the game's components.
class BaseComponent : public Engine::Component, public CommonServices {
 public:
  // Missing while no game is loaded or its manager is gone.
  static const Engine::Ptr<GameState>& gameState();
  // Those in which the player stands, unless the component shows another. Both create their record, and are
  // missing like the game.
  virtual Engine::Ptr<CountryState> countryState() const;
  virtual Engine::Ptr<GrowLocationState> locationState() const;
};

}  // namespace Tovra
