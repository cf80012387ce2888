#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Tovra {

// The player's account with the game service of one platform.
class IPlatformServiceManager {
 public:
  using Callback = std::function<void()>;

  virtual ~IPlatformServiceManager() = default;

  // As the settings name it.
  virtual std::string ServiceToggleName() const = 0;
  // Fields of calls to the game server.
  virtual std::string ServiceApiIDFieldName() const = 0;
  virtual std::string ServiceApiFriendsFieldName() const = 0;

  virtual bool IsLoggedIn() const = 0;
  virtual bool IsCloudSaveLinked() const = 0;
  // They have been loaded once.
  virtual bool IsFriendListLinked() const = 0;
  virtual std::string UserId() const = 0;
  virtual std::string UserName() const = 0;
  virtual std::vector<std::string> FriendIds() const = 0;

  // These sign in first where that is needed. Either callback may be missing.
  virtual void LinkCloudSave(Callback onSuccess, Callback onFail) = 0;
  virtual void Unlink() = 0;
  virtual void LoadFriends() = 0;
};

}  // namespace Tovra
