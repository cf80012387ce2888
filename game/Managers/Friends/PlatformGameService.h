#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Tovra {

// The platform's own game service. It is not trusted to answer, nor to answer only once. The one in use is
// registered as a Service; where there is none, as on a desktop, the game offers nothing that needs it.
class PlatformGameService {
 public:
  enum class SignIn { Success, InternalError, Canceled, Refused };

  virtual ~PlatformGameService() = default;

  virtual bool IsSignedIn() const = 0;
  // Of the player who is signed in.
  virtual std::string PlayerId() const = 0;
  virtual std::string DisplayName() const = 0;
  virtual std::vector<std::string> FriendIds() const = 0;
  // The silent one asks the player nothing.
  virtual void Authenticate(bool isSilent, std::function<void(SignIn)> answer) = 0;

  // The last load of friends has failed for want of it.
  virtual bool NeedsConsentForFriends() const = 0;
  virtual void AskForFriends(std::function<void(bool wasGranted)> answer) = 0;
  virtual void LoadFriends(std::function<void(bool wereLoaded)> answer) = 0;
  virtual void ShowAchievements() = 0;
};

}  // namespace Tovra
