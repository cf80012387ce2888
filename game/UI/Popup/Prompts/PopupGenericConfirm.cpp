#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGenericConfirm> Registered;

}  // namespace

void PopupGenericConfirm::Open(const ScreenRequest& request) {
  _request = request;
  _title->SetText(request.Title);
  _text->SetText(request.Text);
  Show();
}

void PopupGenericConfirm::ConfirmClicked() {
  const ScreenRequest request = _request;
  Hide();
  if (request.OnChosen) request.OnChosen(request.Key);
}

void PopupGenericConfirm::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Title", _title);
  f("Text", _text);
  f("ConfirmClicked", &PopupGenericConfirm::ConfirmClicked);
}

}  // namespace Tovra
