/*
 * Frees sprite textures that nothing shows, when asked and whenever the application reports low
 * memory. The subscription is made in Started and names this component as its owner; other
 * application events are ignored.
 */
#include "game/Managers/Device/MemoryManager.h"

#include "engine/Application/Application.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MemoryManager> RegisteredMemoryManager;

}  // namespace

void MemoryManager::UnloadUnusedTextures() { Engine::SpriteLibrary::Current().FreeUnseen(); }

void MemoryManager::Started() {
  Engine::Application::Current().OnAppEvent.Subscribe(*this, [this](Engine::AppEvent event) {
    if (event == Engine::AppEvent::LowMemory) UnloadUnusedTextures();
  });
}

}  // namespace Tovra
