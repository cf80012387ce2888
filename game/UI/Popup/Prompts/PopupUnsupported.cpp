/*
 * Warns at the start if this device's model is on the list in the settings, and reports that it
 * did so. Its texts come from keys that the scene can replace through Fields, with built-in texts
 * behind them.
 */
#include "game/UI/Popup/Prompts/PopupUnsupported.h"

#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupUnsupported> RegisteredPopupUnsupported;

}  // namespace

void PopupUnsupported::Started() {
  const std::string& model = Engine::Platform::Current().device().Facts().Model;
  // Spaces around an entry don't matter, but the rest must match exactly: " X1 " fits the model
  // "X1", while "x1" does not.
  const auto isThisDevice = [&](const std::string& entry) { return Strings::Trim(entry) == model; };
  // An unknown model is left alone, since a blank entry in the list would otherwise match it.
  if (model.empty() || std::ranges::none_of(defaultSettings().DeviceListItem(), isThisDevice)) return;
  Show();
  AnalyticsManager::Send("opening_message");
}

void PopupUnsupported::OnBeforeShow() {
  _title->SetText(
      Language::Lookup(DefaultTitleKey, Language::Lookup("unsupported_device_title", "Unsupported device")));
  _description->SetText(
      Language::Lookup(DefaultDesciptionKey,
                       Language::Lookup("unsupported_device_description", "This device is unsupported.")));
}

void PopupUnsupported::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Title", _title);
  f("Description", _description);
  f("DefaultTitleKey", DefaultTitleKey);
  f("DefaultDesciptionKey", DefaultDesciptionKey);
}

}  // namespace Tovra
