#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGenericConfirm> RegisteredPopupGenericConfirm;

}  // namespace

void PopupGenericConfirm::Open(const ScreenRequest& request) {
  _title->SetText(request.Title);
  _text->SetText(request.Text);
  _onConfirmed = request.OnChosen;
  Show();
}

void PopupGenericConfirm::Confirm() {
  const auto action = std::exchange(_onConfirmed, nullptr);
  Hide();
  if (action) action({});
}

void PopupGenericConfirm::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Title", _title);
  f("Text", _text);
  f("Confirm", &PopupGenericConfirm::Confirm);
}

}  // namespace Tovra
