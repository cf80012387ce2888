#include "game/Managers/Friends/PlatformServiceAccount.h"

#include "game/Core/Presentation.h"
#include "game/Managers/Friends/GooglePlayGamesManager.h"
#include "game/Managers/Friends/PlatformGameService.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Language.h"

namespace Tovra {

using Callback = IPlatformServiceManager::Callback;

void PlatformServiceAccount::DummyServiceManager::LinkCloudSave(Callback, Callback) {
  Quelmar::Dev::LogError(
      "DummyServiceManager::LinkCloudSave No platform manager to link to for this platform!");
}

void PlatformServiceAccount::DummyServiceManager::Unlink() {
  Quelmar::Dev::LogError("DummyServiceManager::Unlink No platform manager to unlink from for this platform!");
}

void PlatformServiceAccount::DummyServiceManager::LoadFriends() {
  Quelmar::Dev::LogError(
      "DummyServiceManager::LoadFriends No platform manager to load friends with for this platform!");
}

IPlatformServiceManager& PlatformServiceAccount::Manager() {
  static DummyServiceManager none;
  const auto manager = GooglePlayGamesManager::Instance();
  if (manager && Service<PlatformGameService>()) return *manager;
  return none;
}

void PlatformServiceAccount::LinkCloudSave(Callback onSuccess, Callback onFail, bool requiresFeedback) {
  if (requiresFeedback && !onSuccess && !onFail) {
    const auto say = [](std::string_view key, std::string_view text) {
      return [=] { Presentation::Current().ShowMessage(Language::Lookup(key, text)); };
    };
    onSuccess = say("gp-linked", "Google Play Games Linked!");
    onFail = say("gp-failed", "Failed to connect to Google Play Games, please try again");
  }
  Manager().LinkCloudSave(std::move(onSuccess), std::move(onFail));
}

}  // namespace Tovra
