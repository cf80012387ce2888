/*
 * Subscribes to the application's events once started and, on a low memory warning, passes the
 * same request to PendingServices that UnloadUnusedTextures makes when called directly; other
 * events are ignored.
 */
#include "game/Managers/MemoryManager.h"

#include "engine/Application/Application.h"
#include "engine/Scene/Registration.h"
#include "game/Core/PendingServices.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MemoryManager> RegisteredMemoryManager;

}  // namespace

void MemoryManager::UnloadUnusedTextures() { PendingServices::Current().UnloadUnusedAssets(); }

void MemoryManager::Started() {
  Engine::Application::Current().OnAppEvent.Subscribe(*this, [this](Engine::AppEvent event) {
    if (event == Engine::AppEvent::LowMemory) UnloadUnusedTextures();
  });
}

}  // namespace Tovra
