#pragma once

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Core/CommonServices.h"
#include "game/Core/PlayedGame.h"

namespace Tovra {

// The base of configuration and state records, which reach the managers by name.
struct BaseNonComponent : CommonServices {
  // The game that is being played, also for a record of another tree. Missing while none is loaded.
  static const Engine::Ptr<GameState>& gameState() { return PlayedGame::State(); }
  // Where the player stands, created when missing. A record that belongs to one location has its own.
  static Engine::Ptr<GrowLocationState> locationState();

  void Fields(Engine::FieldList&) {}
};

}  // namespace Tovra
