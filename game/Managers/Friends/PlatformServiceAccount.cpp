/*
 * Chooses the manager that handles the player's platform account and passes the calls on to it.
 * The choice is made anew at each call, so callers need not ask whether the platform has a
 * service: without one they reach a dummy that logs its actions as errors and calls nobody back.
 */
#include "game/Managers/Friends/PlatformServiceAccount.h"

#include "game/Core/Presentation.h"
#include "game/Managers/Friends/GooglePlayGamesManager.h"
#include "game/Managers/Friends/PlatformGameService.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Language.h"

namespace Tovra {
namespace {

using Language::Text;
using Callback = IPlatformServiceManager::Callback;

}  // namespace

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
  // Static, as the returned reference has to outlive the call.
  static DummyServiceManager none;
  const auto manager = GooglePlayGamesManager::Instance();
  if (manager && Service<PlatformGameService>()) return *manager;
  return none;
}

void PlatformServiceAccount::LinkCloudSave(Callback onSuccess, Callback onFail, bool requiresFeedback) {
  // A caller who gives even one callback gets no messages from here, not even for the other
  // outcome.
  if (requiresFeedback && !onSuccess && !onFail) {
    const auto say = [](const Text& text) {
      // The text is copied into the callback, which may run long after this function has returned.
      return [=] { Presentation::Current().ShowMessage(Language::Lookup(text)); };
    };
    onSuccess = say(Text{"gp-linked", "Google Play Games Linked!"});
    onFail = say(Text{"gp-failed", "Failed to connect to Google Play Games, please try again"});
  }
  Manager().LinkCloudSave(std::move(onSuccess), std::move(onFail));
}

}  // namespace Tovra
