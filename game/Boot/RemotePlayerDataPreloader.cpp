/*
 * Waits for the settings and the saved game, then checks the connection and completes without
 * fetching anything itself. When offline, the error panel shows and the loader stays incomplete.
 */
#include "game/Boot/RemotePlayerDataPreloader.h"

#include "engine/Routines/Waits.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"

namespace Tovra {

Engine::Routine<> RemotePlayerDataPreloader::Load() {
  SetMessage(Language::Lookup("preloader-player-data", "Loading Player Data..."));
  HasStarted = false;
  co_await Engine::Until([] { return GameSettingsManager::Instance() && gameState(); });
  HasStarted = true;
  if (!RequireConnection("assets, no internet")) co_return;
  co_await Engine::NextFrame();
  TriggerProgress(1);
  TriggerComplete();
}

}  // namespace Tovra
