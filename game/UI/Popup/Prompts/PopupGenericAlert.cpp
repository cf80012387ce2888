/*
 * Shows a single text, which is put into the label before the popup opens, so that the previous
 * alert doesn't appear first.
 */
#include "game/UI/Popup/Prompts/PopupGenericAlert.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGenericAlert> RegisteredPopupGenericAlert;

}  // namespace

void PopupGenericAlert::Show(std::string_view text) {
  _text->SetText(text);
  Show();
}

void PopupGenericAlert::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Text", _text);
}

}  // namespace Tovra
