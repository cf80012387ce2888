/*
 * On each step, asks the platform whether the back button was pressed and, if so, has the pending
 * services show the quit dialog.
 */
#include "game/Managers/AndroidBackButtonManager.h"

#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Core/PendingServices.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AndroidBackButtonManager> Registered;

}  // namespace

void AndroidBackButtonManager::Step() {
  if (Engine::Platform::Current().HasEvent(Engine::AppEvent::BackPressed)) {
    PendingServices::Current().ShowQuitDialog();
  }
}

}  // namespace Tovra
