/*
 * Fills and shows a popup that names a destination. The request's text goes into the label, while
 * its key decides between two pictures, a location's own icon or the backyard.
 */
#include "game/UI/Popup/SideGigs/PopupPinataTravel.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/AssetManager.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPinataTravel> RegisteredPopupPinataTravel;

}  // namespace

void PopupPinataTravel::Open(const ScreenRequest& request) {
  _text->SetText(Strings::Format(Language::Lookup("traveling-to", "Traveling to {0}..."), {request.Text}));
  const auto& home = GameSettingsManager::FindLocation(request.Key);
  // The two pictures exclude each other, and both are set on every opening, so nothing stays from
  // the trip before.
  _backyard->SetActive(!home);
  _home->Object().SetActive(static_cast<bool>(home));
  if (home) _home->SetSprite(AssetManager::FindSprite(home->IconName));
  Show();
}

void PopupPinataTravel::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("text", _text);
  f("backyard", _backyard);
  f("home", _home);
}

}  // namespace Tovra
