/*
 * Forwards requests for screens, made by class name, to the popup controller and to the screens
 * whose building was put off. Find checks the name and then asks the controller, and gives null
 * when there is no controller. Questions about a screen look first at whether it is still awaited,
 * so that merely asking does not get it built. Show and Hide rest on the same lookup.
 */
#include "game/UI/Popup/Screens.h"

#include <algorithm>

#include "engine/Scene/ComponentClass.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/LateScreens.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/ScreensToCome.h"

namespace Tovra::Screens {
namespace {

// A misspelt name would otherwise be a screen that never opens.
void CheckName(std::string_view name) {
  // An unknown name is only logged. The lookup goes on and its caller gets whatever the controller
  // finds.
  if (Engine::ComponentClass::Find(name) || std::ranges::count(ScreensToCome, name) > 0) return;
  Quelmar::Dev::LogError("there is no screen " + std::string(name) + ", and none is to come");
}

Engine::Ref<Popup> Find(std::string_view name) {
  CheckName(name);
  return PopupController::Instance() ? PopupController::Instance()->Find(name) : nullptr;
}

bool IsAwaited(std::string_view name) {
  return LateScreens::Instance() && LateScreens::Instance()->IsAwaited(name);
}

}  // namespace

// An awaited screen counts as existing, and the order spares it the lookup.
bool Exists(std::string_view name) { return IsAwaited(name) || Find(name); }

void Prepare(std::string_view name) {
  if (LateScreens::Instance()) LateScreens::Instance()->Build(name);
}

bool IsVisible(std::string_view name) {
  // What is not built yet cannot be in sight, so the answer is no without reaching for it.
  if (IsAwaited(name)) return false;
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
  // IsVisible has already found the popup, so the second lookup needs no test for null.
  if (IsVisible(name)) Find(name)->Hide();
}

void HideAll() {
  if (PopupController::Instance()) PopupController::Instance()->HideAll();
}

}  // namespace Tovra::Screens
