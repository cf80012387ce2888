/*
 * Keeps the player signed in to his inbox. Once the boot has ended on a server where players meet,
 * Step calls Authenticate for as long as there is no user id and the device is connected. The
 * reply stores the token in the preferences, sets the id, which ends the tries, and then raises
 * the event.
 */
#include "game/Managers/Inbox/FirebaseManager.h"

#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Inbox/PushMessaging.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerSettings.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FirebaseManager> RegisteredFirebaseManager;

constexpr std::string_view TokenKey = "fire_auth";

}  // namespace

std::string FirebaseManager::AuthToken() { return Engine::Preferences::Current().GetString(TokenKey); }

void FirebaseManager::RequestPushToken(std::function<void()> onTokenReceived) {
  if (!PushMessaging::Current()) return;
  PushMessaging::Current()->RequestToken([onTokenReceived = std::move(onTokenReceived)] {
    CoroutineManager::ExecuteOnMainThread(onTokenReceived);
  });
}

bool FirebaseManager::isAuthenticateThrottled() const {
  // An attempt 59 seconds ago still blocks the next one, and one 60 seconds ago does not.
  return _lastLoginAttempt >= 1 && TimeManager::TimeSince(_lastLoginAttempt) < SecondsBetweenLogins;
}

void FirebaseManager::Authenticate() {
  // Cleared before the checks, so that even a call that is held back leaves nobody signed in, and
  // Step goes on trying.
  _userId.clear();
  if (_isSigningIn || isAuthenticateThrottled() || !gameState()) return;
  _isSigningIn = true;
  _lastLoginAttempt = TimeManager::Time();
  ApiRequest request("/players/firebase/login");
  request.SetCallback([this](const ApiResponse& reply) {
    // Reset whatever the reply holds, since a failed login would otherwise block all later ones.
    _isSigningIn = false;
    const std::string token = reply.Get("token").Text;
    if (!token.empty()) {
      Engine::Preferences::Current().SetString(TokenKey, token);
      _userId = gameState()->Account->PlayerID();
      OnFirebaseAuthenticated.Raise(_userId);
    } else if (reply.IsAnswer()) {
      Quelmar::Dev::LogError("Error with API call to /players/firebase/login");
    }
  });
  request.Send(*this);
}

void FirebaseManager::OnBootupCompleted() { _isReady = ServerSettings::MeetsOthers(); }

void FirebaseManager::Step() {
  if (_isReady && _userId.empty() && DeviceStateManager::IsConnectedToInternet()) Authenticate();
}

}  // namespace Tovra
