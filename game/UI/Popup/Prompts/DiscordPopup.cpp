/*
 * Offers the player the Discord server. Both actions hide the popup, but only Close also updates
 * the last-shown time in DiscordManager; ClickOnTheLink just opens the server.
 */
#include "game/UI/Popup/Prompts/DiscordPopup.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/DiscordManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DiscordPopup> RegisteredDiscordPopup;

}  // namespace

void DiscordPopup::Close() {
  DiscordManager::UpdateDiscordLastTimeShowPopup();
  Hide();
}

void DiscordPopup::ClickOnTheLink() {
  DiscordManager::OpenDiscordServer();
  Hide();
}

void DiscordPopup::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Close", &DiscordPopup::Close);
  f("ClickOnTheLink", &DiscordPopup::ClickOnTheLink);
}

}  // namespace Tovra
