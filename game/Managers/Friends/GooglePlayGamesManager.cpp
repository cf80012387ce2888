/*
 * Connects the game with the platform's game service: signing in, linking the cloud save, friends
 * and achievements. Actions that need a sign-in go through Login, which falls back to
 * ManuallyLogin, and both end in HandleLoginSuccess. That answers the caller at once and updates
 * the saved account a frame later. Replies of the service pass through Once, so a late or repeated
 * one does no harm.
 */
#include "game/Managers/Friends/GooglePlayGamesManager.h"

#include <memory>

#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Friends/PlatformGameService.h"
#include "game/Managers/Friends/PlatformServiceAccount.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GooglePlayGamesManager> RegisteredGooglePlayGamesManager;

using Language::Text;
using SignIn = PlatformGameService::SignIn;

// Both keys are stored in the player's save, so renaming one would lose what was remembered under
// it.
constexpr std::string_view PlayerIdKey = "playgames_id";
constexpr std::string_view FriendsLinkedKey = "is_playgames_friends_linked";

PlatformGameService* Games() { return Service<PlatformGameService>().Get(); }

std::string Remembered(std::string_view key) {
  const auto& game = BaseComponent::gameState();
  return game ? game->Account->GetPlayerMetaData(key).value_or("") : "";
}

void Answer(const IPlatformServiceManager::Callback& callback) {
  if (callback) callback();
}

void Tell(const Text& text) { Presentation::Current().ShowMessage(Language::Lookup(text)); }

// The answer counts once, and only while the manager is there.
template <class Result>
std::function<void(Result)> Once(GooglePlayGamesManager& manager, std::function<void(Result)> take) {
  // Shared, because a std::function may be copied: whichever copy is called first empties it for
  // all.
  const auto waiting = std::make_shared<std::function<void(Result)>>(std::move(take));
  return [waiting, self = Engine::Ref<GooglePlayGamesManager>(manager)](Result result) {
    if (const auto taken = std::exchange(*waiting, {}); taken && self) taken(result);
  };
}

// Whether asking the player may help.
bool IsWorthAsking(SignIn result) { return result == SignIn::InternalError || result == SignIn::Canceled; }

}  // namespace

// False without a service as well, so whoever has asked this may use Games() without another test.
bool GooglePlayGamesManager::IsLoggedIn() const { return Games() && Games()->IsSignedIn(); }

bool GooglePlayGamesManager::IsCloudSaveLinked() const {
  return gameState() && gameState()->Account->Options->UseGooglePlayGames;
}

bool GooglePlayGamesManager::IsFriendListLinked() const { return Remembered(FriendsLinkedKey) == "true"; }

// Signed out, the id of the last sign-in still serves. Name and friends are not remembered and
// come back empty.
std::string GooglePlayGamesManager::UserId() const {
  return IsLoggedIn() ? Games()->PlayerId() : Remembered(PlayerIdKey);
}

std::string GooglePlayGamesManager::UserName() const { return IsLoggedIn() ? Games()->DisplayName() : ""; }

std::vector<std::string> GooglePlayGamesManager::Friends() const {
  return IsLoggedIn() ? Games()->FriendIds() : std::vector<std::string>();
}

// Calls neither callback if the player is signed in already or there is no service. Whoever needs
// his action in the first case must ask IsLoggedIn beforehand, as LinkCloudSave and LoadFriends
// do.
void GooglePlayGamesManager::Login(Callback onSuccess, Callback onFail) {
  if (IsLoggedIn() || !Games()) return;
  Games()->Authenticate(true, Once<SignIn>(*this, [=, this](SignIn result) {
                          if (result == SignIn::Success) return HandleLoginSuccess(onSuccess);
                          // Other failures end here without a word to the caller.
                          if (IsWorthAsking(result)) ManuallyLogin(onSuccess, onFail);
                        }));
}

// The one place that calls onFail, and only for the results that IsWorthAsking accepts.
void GooglePlayGamesManager::ManuallyLogin(Callback onSuccess, Callback onFail) {
  if (IsLoggedIn() || !Games()) return;
  Games()->Authenticate(false, Once<SignIn>(*this, [=, this](SignIn result) {
                          if (result == SignIn::Success) return HandleLoginSuccess(onSuccess);
                          if (IsWorthAsking(result)) Answer(onFail);
                        }));
}

void GooglePlayGamesManager::LinkCloudSave(Callback onSuccess, Callback onFail) {
  const auto link = [onSuccess] {
    // Set before the save below, so that the save already contains it.
    if (const auto& game = gameState()) game->Account->Options->UseGooglePlayGames = true;
    if (const auto saves = GameStateSaveManager::Instance()) saves->SaveRespectively(true, true);
    Answer(onSuccess);
  };
  IsLoggedIn() ? link() : Login(link, std::move(onFail));
}

// Clears only the option. The sign-in and the remembered id stay, and the next successful login
// links the save again.
void GooglePlayGamesManager::Unlink() {
  if (const auto& game = gameState()) game->Account->Options->UseGooglePlayGames = false;
}

void GooglePlayGamesManager::LoadFriends() {
  if (!IsLoggedIn()) return Login([this] { RequestFriends(); }, {});
  RequestFriends();
}

void GooglePlayGamesManager::ShowAchievementsUI() {
  if (!IsLoggedIn()) return Login([] { Games()->ShowAchievements(); }, {});
  Games()->ShowAchievements();
}

// The caller's action runs before the update. When LinkCloudSave has started the login, its link
// is therefore made by the next frame, and UpdateGamePlayGamesData does not make it twice. The
// reference guards against a manager that is gone by then.
void GooglePlayGamesManager::HandleLoginSuccess(const Callback& onSuccess) {
  if (CoroutineManager::Instance()) {
    CoroutineManager::DoNextFrame([self = Engine::Ref<GooglePlayGamesManager>(*this)] {
      if (self) self->UpdateGamePlayGamesData();
    });
  }
  Answer(onSuccess);
}

void GooglePlayGamesManager::UpdateGamePlayGamesData() {
  if (const auto& game = gameState()) game->Account->AddPlayerMetaData(PlayerIdKey, UserId());
  // Any successful login links the cloud save, even one made just to see the achievements.
  if (!IsCloudSaveLinked()) LinkCloudSave({}, {});
}

void GooglePlayGamesManager::RequestFriends() {
  // Copied into the callback below, since this method has returned by the time the player answers.
  const auto load = [this] {
    Games()->LoadFriends(Once<bool>(*this, [](bool wereLoaded) {
      if (!wereLoaded)
        return Tell(Text{"playgames_hook_friends_error", "Error getting friends, please try again later."});
      // Marked as linked only after a successful load; neither consent alone nor a failed load is
      // enough.
      if (const auto& game = gameState()) game->Account->AddPlayerMetaData(FriendsLinkedKey, "true");
      // FriendStateManager listens to this and asks the server for the list.
      PlatformServiceAccount::OnFriendsLoaded.Raise();
    }));
  };
  if (!Games()->NeedsConsentForFriends()) return load();
  Games()->AskForFriends(Once<bool>(*this, [load](bool wasGranted) {
    if (wasGranted) return load();
    Tell(Text{"playgames_hook_friends_no_permission",
              "We could not get permission to access your friends list"});
  }));
}

}  // namespace Tovra
