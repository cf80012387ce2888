/*
 * Completes once the game scene is the active one and the ends of four more frames have passed, so
 * the player never meets a half-built floor.
 */
#include "game/Boot/BotInitializationPreloader.h"

#include "engine/Layouts/Scenes.h"
#include "engine/Routines/Waits.h"
#include "game/Core/SceneIndex.h"

namespace Tovra {

Engine::Routine<> BotInitializationPreloader::Load() {
  constexpr int FramesToSettle = 4;
  SetMessage("BOT :-]");
  co_await Engine::Until([] { return Engine::Scenes::Current().ActiveIndex() == GameSceneIndex; });
  for (int frame = 0; frame < FramesToSettle; frame++) co_await Engine::EndOfFrame();
  TriggerComplete();
}

}  // namespace Tovra
