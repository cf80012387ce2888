/*
 * Asks about notifications before the game registers for them: yes registers and closes, while no
 * only closes and stores nothing here.
 */
#include "game/UI/Popup/Prompts/PopupPnPrompt.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Notifications/NotificationManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPnPrompt> RegisteredPopupPnPrompt;

}  // namespace

void PopupPnPrompt::YesClicked() {
  NotificationManager::RegisterForNotifications();
  Hide();
}

void PopupPnPrompt::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("YesClicked", &PopupPnPrompt::YesClicked);
  f("NoClicked", &PopupPnPrompt::NoClicked);
}

}  // namespace Tovra
