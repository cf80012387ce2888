#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Signs the player in to his inbox on the game server, with a token that opens no other.
class FirebaseManager final : public BaseGameManager<FirebaseManager> {
 public:
  static constexpr std::int64_t SecondsBetweenLogins = 60;

  // With the player's id, each time that he has been signed in.
  static inline Engine::Event<const std::string&> OnFirebaseAuthenticated;

  // From the boot's end on, where there is a server on which others can reach the player.
  static bool Ready() { return Instance() && Instance()->_isReady; }
  // Empty while nobody is signed in.
  static std::string UserId() { return Instance() ? Instance()->_userId : std::string(); }
  // It lies beside the player's secret, and in no saved game.
  static std::string AuthToken();

  // Has the device known to whoever brings messages while the game is closed. Where nobody does, nobody calls
  // back.
  static void RequestPushToken(std::function<void()> onTokenReceived);

  // Whoever was signed in is so no more, and is signed in anew: at once, unless that was tried a moment ago.
  void Authenticate();
  bool isAuthenticateThrottled() const;

  void OnBootupCompleted() override;
  // Tries until the player is signed in.
  void Step() override;

 private:
  bool _isReady = false;
  bool _isSigningIn = false;
  std::string _userId;
  // By the trusted clock; 0 before the first.
  std::int64_t _lastLoginAttempt = 0;
};

}  // namespace Tovra
