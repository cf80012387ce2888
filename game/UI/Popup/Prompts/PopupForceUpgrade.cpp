/*
 * Opens and closes itself by comparing the installed version with the one the configuration
 * requires. Check runs at the start and after each reload of the configuration, and OnBeforeShow
 * fits text and buttons to whether the build knows a store page. With a page the player can
 * update; without one he can put it off. Leaving the server is offered on its own condition.
 */
#include "game/UI/Popup/Prompts/PopupForceUpgrade.h"

#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/GameEvents.h"
#include "game/Core/Version.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Friends/ServerMove.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Language.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupForceUpgrade> RegisteredPopupForceUpgrade;

}  // namespace

void PopupForceUpgrade::OkClicked() { Engine::Platform::Current().device().OpenWebAddress(_page); }

void PopupForceUpgrade::OnAloneClicked() { ServerMove::GoHome(); }

void PopupForceUpgrade::OnBeforeShow() {
  // Whoever runs a server could otherwise send his guests to a program of his own.
  _page = GameConfigData::ConfigDataFromBuild()->Settings.Defaults->AppStoreUrl();
  const bool canUpdate = !_page.empty();
  _text->SetText(
      canUpdate
          ? Language::Lookup("upgrade-text",
                             "A fresh version of Tovra is ready. Update to play on: your progress is kept.")
          : Language::Lookup("upgrade-text-server",
                             "This server expects a newer Tovra than yours. Some things may not work here."));
  // Exactly one of the two buttons is active, so there is either a page to open or a way to
  // dismiss the popup.
  _update->SetActive(canUpdate);
  _later->SetActive(!canUpdate);
  _alone->SetActive(ServerMove::CanGoHome());
}

void PopupForceUpgrade::Started() {
  GameEvents::OnGameConfigReloaded.Subscribe(*this, &PopupForceUpgrade::Check);
  // The configuration may already be loaded, in which case no event would announce it.
  Check();
}

void PopupForceUpgrade::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("text", _text);
  f("update", _update);
  f("later", _later);
  f("alone", _alone);
  f("OkClicked", &PopupForceUpgrade::OkClicked);
  f("OnAloneClicked", &PopupForceUpgrade::OnAloneClicked);
}

void PopupForceUpgrade::Check() {
  const std::string& text = defaultSettings().AndroidRequiredVersion;
  const std::optional<Version> required = Version::Parse(text);
  if (!required && !text.empty()) Quelmar::Dev::LogWarning("The required version is no version: " + text);
  // Strictly less, so having exactly the required version is enough. A text that doesn't parse
  // requires nothing, and a typing error there locks nobody out.
  const bool isOutdated = required && BuildInfoManager::version() < *required;
  // Acts only on a change: reloads that leave the answer as it was neither show the popup again
  // nor send "force_upgrade" twice. A requirement that is lowered or withdrawn hides it.
  if (isOutdated == IsVisible()) return;
  if (!isOutdated) return Hide();
  Quelmar::Dev::LogWarning("Forcing upgrade to version: " + text +
                           ", installed: " + std::string(BuildInfoManager::VersionString()));
  AnalyticsManager::Send("force_upgrade");
  Show();
}

}  // namespace Tovra
