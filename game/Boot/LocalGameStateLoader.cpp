/*
 * Sets its text and completes within the same call, so it never takes a frame.
 */
#include "game/Boot/LocalGameStateLoader.h"

#include "engine/Routines/Routine.h"
#include "game/Setting/Language.h"

namespace Tovra {

Engine::Routine<> LocalGameStateLoader::Load() {
  SetMessage(Language::Lookup("preloader-game-state", "Loading"));
  TriggerComplete();
  co_return;
}

}  // namespace Tovra
