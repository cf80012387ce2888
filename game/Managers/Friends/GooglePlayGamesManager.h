#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Friends/IPlatformServiceManager.h"

namespace Tovra {

// The player's account with the game service of Android, which a phone's build registers as its
// PlatformGameService. Nothing signs in before a feature asks for it, and whoever signs in links his cloud
// save.
class GooglePlayGamesManager final : public BaseGameManager<GooglePlayGamesManager>,
                                     public IPlatformServiceManager {
 public:
  std::string ServiceToggleName() const override { return "GooglePlayGames"; }
  std::string ServiceApiIDFieldName() const override { return "playGamesId"; }
  std::string ServiceApiFriendsFieldName() const override { return "pgFriendIds"; }

  bool IsLoggedIn() const override;
  bool IsCloudSaveLinked() const override;
  bool IsFriendListLinked() const override;
  // While signed out, that of the last time.
  std::string UserId() const override;
  std::string UserName() const override;
  std::vector<std::string> FriendIds() const override { return Friends(); }
  std::vector<std::string> Friends() const;

  // For a player who is signed in, these two do nothing.
  void Login(Callback onSuccess, Callback onFail);
  void ManuallyLogin(Callback onSuccess, Callback onFail);
  void LinkCloudSave(Callback onSuccess, Callback onFail) override;
  void Unlink() override;
  void LoadFriends() override;
  void ShowAchievementsUI();

 private:
  void HandleLoginSuccess(const Callback& onSuccess);
  void UpdateGamePlayGamesData();
  void RequestFriends();
};

}  // namespace Tovra
