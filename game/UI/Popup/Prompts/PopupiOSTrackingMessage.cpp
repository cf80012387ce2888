/*
 * Shows an explanation ahead of the system's tracking question, then hands control back to the
 * caller however the popup is closed.
 */
#include "game/UI/Popup/Prompts/PopupiOSTrackingMessage.h"

#include <utility>

#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/iOSTrackingTransparencyManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupiOSTrackingMessage> RegisteredPopupiOSTrackingMessage;

}  // namespace

void PopupiOSTrackingMessage::ShowThenCallback(std::function<void()> callback) {
  _callbackOnHide = std::move(callback);
  Show();
}

void PopupiOSTrackingMessage::OkPressed() {
  // Asked before hiding, because Hide leads to the caller's callback, which may count on the
  // question having been put.
  iOSTrackingTransparencyManager::PromptForTrackingPermission();
  Hide();
}

void PopupiOSTrackingMessage::OnHide() {
  // Emptied before the call, so the callback runs once and may itself open this popup with a new
  // one.
  if (const std::function<void()> callback = std::exchange(_callbackOnHide, {})) callback();
}

void PopupiOSTrackingMessage::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("OkPressed", &PopupiOSTrackingMessage::OkPressed);
}

}  // namespace Tovra
