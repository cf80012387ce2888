/*
 * Shows a title and a message on the popup's one instance. Show is static, so callers needn't find
 * the popup, and without an instance the message is dropped.
 */
#include "game/UI/Popup/Prompts/PopupMessage.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupMessage> RegisteredPopupMessage;

}  // namespace

void PopupMessage::Show(std::string_view title, std::string_view message) {
  if (!Instance()) return;
  Instance()->_titleLabel->SetText(title);
  Instance()->_messageLabel->SetText(message);
  Instance()->Show();
}

void PopupMessage::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("MessageLabel", _messageLabel);
}

}  // namespace Tovra
