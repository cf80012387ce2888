#pragma once

#include <string>
#include <vector>

#include "engine/Core/Event.h"
#include "game/Managers/Friends/IPlatformServiceManager.h"

namespace Tovra {

// The player's account with the platform's game service, whichever platform that is.
struct PlatformServiceAccount {
  // For a platform without one. Nothing leads to its actions, so each is reported.
  class DummyServiceManager final : public IPlatformServiceManager {
   public:
    std::string ServiceToggleName() const override { return {}; }
    std::string ServiceApiIDFieldName() const override { return {}; }
    std::string ServiceApiFriendsFieldName() const override { return {}; }
    bool IsLoggedIn() const override { return false; }
    bool IsCloudSaveLinked() const override { return false; }
    bool IsFriendListLinked() const override { return false; }
    std::string UserId() const override { return {}; }
    std::string UserName() const override { return {}; }
    std::vector<std::string> FriendIds() const override { return {}; }
    void LinkCloudSave(Callback onSuccess, Callback onFail) override;
    void Unlink() override;
    void LoadFriends() override;
  };

  // The platform's friends have been loaded, and the game server is to be told of them.
  static inline Engine::Event<> OnFriendsLoaded;

  static IPlatformServiceManager& Manager();

  static std::string ServiceToggleString() { return Manager().ServiceToggleName(); }
  static std::string ServiceApiIDFieldName() { return Manager().ServiceApiIDFieldName(); }
  static std::string ServiceApiFriendsFieldName() { return Manager().ServiceApiFriendsFieldName(); }
  static bool IsLoggedIn() { return Manager().IsLoggedIn(); }
  static bool IsCloudSaveLinked() { return Manager().IsCloudSaveLinked(); }
  static bool IsFriendListLinked() { return Manager().IsFriendListLinked(); }
  static std::string UserId() { return Manager().UserId(); }
  static std::string UserName() { return Manager().UserName(); }
  static std::vector<std::string> FriendIds() { return Manager().FriendIds(); }

  // Without callbacks the player is told how it went, if there is to be feedback.
  static void LinkCloudSave(IPlatformServiceManager::Callback onSuccess,
                            IPlatformServiceManager::Callback onFail, bool requiresFeedback);
  static void Unlink() { Manager().Unlink(); }
  static void LoadFriends() { Manager().LoadFriends(); }
};

}  // namespace Tovra
