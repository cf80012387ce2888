#include "game/UI/Popup/AndroidBackButtonManager.h"

#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AndroidBackButtonManager> RegisteredAndroidBackButtonManager;

}  // namespace

void AndroidBackButtonManager::Step() {
  if (Engine::Platform::Current().HasEvent(Engine::AppEvent::BackPressed)) {
    Screens::Show("PopupQuitGame");
  }
}

}  // namespace Tovra
