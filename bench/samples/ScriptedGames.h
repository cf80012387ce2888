/*
 * Registers itself as the game service when it is made, and then answers each request within the
 * call itself, from fields that can be set beforehand. Requests for sign-in, consent and friends
 * are noted in Asked in the order they come.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Core/Ref.h"
#include "game/Core/Service.h"
#include "game/Managers/Friends/PlatformGameService.h"

namespace Bench {

// The phone's game service, which answers as it is told to.
struct ScriptedGames final : Engine::Mortal, Tovra::PlatformGameService {
  ScriptedGames() { Tovra::Service<Tovra::PlatformGameService>::Register({*this, *this}); }

  bool IsSignedIn() const override { return isSignedIn; }
  std::string PlayerId() const override { return "g-1"; }
  std::string DisplayName() const override { return Name; }
  std::vector<std::string> FriendIds() const override { return {"a1", "b2"}; }
  void Authenticate(bool isSilent, std::function<void(SignIn)> answer) override {
    Asked.emplace_back(isSilent ? "silent" : "dialog");
    const SignIn result = isSilent ? OnSilent : OnDialog;
    // Set before the answers, so that IsSignedIn agrees with them. An attempt that fails also ends
    // an earlier sign-in.
    isSignedIn = result == SignIn::Success;
    // Some answer twice.
    answer(result);
    answer(result);
  }
  bool NeedsConsentForFriends() const override { return NeedsConsent; }
  void AskForFriends(std::function<void(bool)> answer) override {
    Asked.emplace_back("consent");
    answer(Consents);
  }
  void LoadFriends(std::function<void(bool)> answer) override {
    Asked.emplace_back("friends");
    answer(Loads);
  }
  void ShowAchievements() override {}

  // Unless told otherwise, no consent is needed, and it is refused if asked for.
  bool isSignedIn = false, NeedsConsent = false, Consents = false, Loads = true;
  SignIn OnSilent = SignIn::Success, OnDialog = SignIn::Success;
  std::string Name = "Ida";
  std::vector<std::string> Asked;
};

}  // namespace Bench
