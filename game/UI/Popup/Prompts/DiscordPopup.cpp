#include "game/UI/Popup/Prompts/DiscordPopup.h"

#include "engine/Scene/Registration.h"
#include "game/Core/PendingServices.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DiscordPopup> RegisteredDiscordPopup;

}  // namespace

void DiscordPopup::Close() {
  PendingServices::Current().UpdateDiscordLastTimeShowPopup();
  Hide();
}

void DiscordPopup::ClickOnTheLink() {
  PendingServices::Current().OpenDiscordServer();
  Hide();
}

void DiscordPopup::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Close", &DiscordPopup::Close);
  f("ClickOnTheLink", &DiscordPopup::ClickOnTheLink);
}

}  // namespace Tovra
