/*
 * Draws one alert of the row and passes its tap on to the controller. Whoever creates the icon
 * sets Kind before Started runs, since Refresh reads picture, scale and name from it.
 */
#include "game/UI/Hud/Alerts/HUDAlertIcon.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/UI/Hud/Alerts/HUDAlertController.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<HUDAlertIcon> RegisteredHUDAlertIcon;

}  // namespace

void HUDAlertIcon::Refresh() {
  RefreshPicture();
  if (const HUDAlertSetting* setting = Kind->Setting())
    _icon->transform().SetScale({setting->IconScale, setting->IconScale});
  _nameLabel->SetText(Language::Lookup(Kind->Name));
}

void HUDAlertIcon::RefreshPicture() { _icon->SetSprite(Kind->IconSprite()); }

// The controller destroys this icon before it opens anything. Kind points to the registered kind
// and not into the icon, so the reference outlives it.
void HUDAlertIcon::ButtonClicked() { HUDAlertController::Instance()->OpenAlert(*Kind); }

void HUDAlertIcon::Started() {
  GameEvents::OnLanguageChanged.Subscribe(*this, &HUDAlertIcon::Refresh);
  Refresh();
}

void HUDAlertIcon::Fields(Engine::FieldList& f) {
  f("Icon", _icon);
  f("NameLabel", _nameLabel);
  f("ButtonClicked", &HUDAlertIcon::ButtonClicked);
}

}  // namespace Tovra
