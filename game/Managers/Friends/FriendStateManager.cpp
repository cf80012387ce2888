/*
 * Fetches the list of friends from the server and puts it in place of the saved one. Queries come
 * from a timer, from freshly loaded platform friends and from callers who want to hear the result.
 * Each gets a number, and only the latest may finish, answering everyone who has gathered in
 * _waiting. A failed query leaves the saved list alone.
 */
#include "game/Managers/Friends/FriendStateManager.h"

#include <algorithm>

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Friends/PlatformServiceAccount.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/JsonHelper.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FriendStateManager> RegisteredFriendStateManager;

constexpr double SecondsToFirstQuery = 1;
constexpr double SecondsBetweenQueries = 3600;
// As a server has them. All are saved with the game, which a broken reply must not make too long to be saved.
constexpr std::size_t MostFriends = 50;

using Friends = std::vector<Engine::Ptr<FriendState>>;

// No value means that the reply was unusable, which is not the same as an empty list: that one is
// valid and replaces the friends. Of 60 entries the first 50 are kept.
std::optional<Friends> ReadFriends(const Engine::JsonValue& list) {
  if (list.kind != Engine::JsonValue::Kind::Array) return std::nullopt;
  try {
    Friends friends;
    Engine::Json::Read(list.Text, friends, {}, Engine::Json::NullRecords::Dropped);
    friends.resize(std::min(friends.size(), MostFriends));
    return friends;
  } catch (const Engine::Json::Error& error) {
    JsonHelper::WarnOfInvalidJson(error);
    return std::nullopt;
  }
}

}  // namespace

// Three calls in one frame start queries 1, 2 and 3. The first two find that they are not the last
// and leave, and the third asks the server once and answers all three.
void FriendStateManager::QueryForFriendState(OnResult onResult) {
  if (onResult) _waiting.push_back(std::move(onResult));
  Engine::Routines::Start(*this, Query(++_lastQuery));
}

void FriendStateManager::Started() {
  BaseGameManager::Started();
  PlatformServiceAccount::OnFriendsLoaded.Subscribe(*this, [this] { QueryForFriendState(); });
  Engine::Routines::Every(*this, SecondsToFirstQuery, SecondsBetweenQueries, [this] {
    // The timer leaves a new install alone; a direct call does not.
    if (gameState() && !gameState()->IsNewInstall) QueryForFriendState();
  });
}

Engine::Routine<> FriendStateManager::Query(int number) {
  co_await Engine::NextFrame();
  if (number != _lastQuery) co_return;
  // Follows the check of the number, so that a query already overtaken does not use up the flag.
  // The flag is cleared even when there is no room for more friends.
  const bool isForPlatformFriends =
      std::exchange(ShouldLoadPlatformFriends, false) && FriendCount() < defaultSettings().MaxFriends;
  bool wasReplaced = false;
  if (const Engine::Ptr<GameState> game = gameState(); game && ServerSettings::MeetsOthers()) {
    ApiRequest request("players/friends/get");
    request.AddField("state", Engine::Preferences::Current().GetString(LocalCopies::GameDataPrefsKey));
    if (isForPlatformFriends) {
      request.AddField(PlatformServiceAccount::ServiceApiFriendsFieldName(),
                       JsonHelper::Serialize(PlatformServiceAccount::FriendIds()));
    }
    const ApiResponse reply = co_await request.Response();
    if (number != _lastQuery) co_return;
    // Another game may have been loaded during the wait, and the reply must not put one player's
    // friends into another's save.
    wasReplaced = game == gameState() && TakeFriends(reply);
  }
  // Reached without a server too, with false. The list is taken out first, so a callback that asks
  // again joins the next round instead of changing the list being walked.
  for (const OnResult& onResult : std::exchange(_waiting, {})) onResult(wasReplaced);
}

bool FriendStateManager::TakeFriends(const ApiResponse& reply) const {
  if (!reply.Success() || reply.ContainsKey("error")) return false;
  std::optional<Friends> friends = ReadFriends(reply.Get("friends"));
  if (!friends) return false;
  gameState()->Account->Friends = std::move(*friends);
  RateMarks::ProfitMultipliersChanged();
  OnFriendsUpdated.Raise();
  return true;
}

}  // namespace Tovra
