#include "game/UI/Popup/Screens.h"

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/PopupController.h"

namespace Tovra::Screens {
namespace {

Engine::Ref<Popup> Find(std::string_view name) {
  return PopupController::Instance() ? PopupController::Instance()->Find(name) : nullptr;
}

}  // namespace

bool Exists(std::string_view name) { return static_cast<bool>(Find(name)); }

bool IsVisible(std::string_view name) {
  const Engine::Ref<Popup> popup = Find(name);
  return popup && popup->IsVisible();
}

bool IsAnyVisible() { return PopupController::Instance() && PopupController::Instance()->IsPopupVisible(); }

bool Show(std::string_view name, const ScreenRequest& request) {
  const Engine::Ref<Popup> popup = Find(name);
  if (!popup) return false;
  popup->Open(request);
  return true;
}

void Hide(std::string_view name) {
  if (IsVisible(name)) Find(name)->Hide();
}

void HideAll() {
  if (PopupController::Instance()) PopupController::Instance()->HideAll();
}

}  // namespace Tovra::Screens
