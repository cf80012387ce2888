#include "game/UI/Popup/Prompts/PopupForceUpgrade.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/GameEvents.h"
#include "game/Core/Version.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupForceUpgrade> RegisteredPopupForceUpgrade;

}  // namespace

void PopupForceUpgrade::OkClicked() {
  Engine::Platform::Current().device().OpenWebAddress(defaultSettings().AppStoreUrl());
}

void PopupForceUpgrade::Started() {
  GameEvents::OnGameConfigReloaded.Subscribe(*this, &PopupForceUpgrade::Check);
  Check();
}

void PopupForceUpgrade::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("OkClicked", &PopupForceUpgrade::OkClicked);
}

void PopupForceUpgrade::Check() {
  const std::string& text = defaultSettings().AndroidRequiredVersion;
  const std::optional<Version> required = Version::Parse(text);
  if (!required && !text.empty()) Quelmar::Dev::LogWarning("The required version is no version: " + text);
  const bool isOutdated = required && BuildInfoManager::version() < *required;
  if (isOutdated == IsVisible()) return;
  if (!isOutdated) return Hide();
  Quelmar::Dev::LogWarning("Forcing upgrade to version: " + text +
                           ", installed: " + std::string(BuildInfoManager::VersionString()));
  AnalyticsManager::Send("force_upgrade");
  Show();
}

}  // namespace Tovra
