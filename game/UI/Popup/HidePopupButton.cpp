/*
 * Two buttons for closing screens: one looks for the screen it stands in and hides that, the other
 * hides all of them without looking.
 */
#include "game/UI/Popup/HidePopupButton.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<HidePopupButton> RegisteredHidePopupButton;
const Engine::ComponentRegistration<DeselectObjectButton> RegisteredDeselectObjectButton;

}  // namespace

void HidePopupButton::OnButtonClicked() {
  // The search goes up from the button's own object, so the same button works in whatever screen
  // it is placed.
  const Engine::Ref<IPopup> popup = Engine::FindAbove<IPopup>(Object());
  popup ? popup->Hide() : Screens::HideAll();
}

void HidePopupButton::Fields(Engine::FieldList& f) {
  f("OnButtonClicked", &HidePopupButton::OnButtonClicked);
}

void DeselectObjectButton::ButtonClicked() { Screens::HideAll(); }

void DeselectObjectButton::Fields(Engine::FieldList& f) {
  f("ButtonClicked", &DeselectObjectButton::ButtonClicked);
}

}  // namespace Tovra
