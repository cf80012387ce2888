/*
 * Starts a loader's Load inside a wrapper that turns an exception into a failure report and the
 * boot's error panel, and offers loaders a common check for the network.
 */
#include "game/Boot/RoutineLoader.h"

#include "engine/Core/Guarded.h"
#include "engine/Routines/RunningRoutine.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/Device/DeviceStateManager.h"

namespace Tovra {

// On false the panel has been asked for already, so the caller just returns without completing.
bool RoutineLoader::RequireConnection(std::string_view error) {
  if (DeviceStateManager::IsConnectedToInternet()) return true;
  PreloaderScene::Instance()->ShowError(error, ConnectionParameters());
  return false;
}

void RoutineLoader::StartLoader() { StartRoutine(LoadOrShowError()); }

Engine::Routine<> RoutineLoader::LoadOrShowError() {
  const std::string name = Engine::TypeName(typeid(*this));
  try {
    co_await Load();
  } catch (...) {
    Engine::ReportFailure(name);
    if (PreloaderScene::Instance())
      PreloaderScene::Instance()->ShowError("loader failed", {{"loader", name}});
  }
}

}  // namespace Tovra
