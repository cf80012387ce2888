/*
 * Fetches the links that wait on the server with one held call after another and hands them to
 * LinkActionManager. Authentication starts the loop in Listen. Each round waits for a connection
 * and for room, sends the last number taken, lets Take pass on what is new, and then either saves
 * or pauses. LastNumber ties the rounds together: Take raises it with each link handed over, and
 * the next call reports it.
 */
#include "game/Managers/Inbox/RealtimeDatabaseManager.h"

#include <map>
#include <utility>

#include "engine/Core/ParseNumber.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Inbox/FirebaseManager.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerSettings.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/JsonHelper.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RealtimeDatabaseManager> RegisteredRealtimeDatabaseManager;

// The server answers after 25 at the latest.
constexpr int SecondsOfOneCall = 40;
constexpr double SecondsBetweenCalls = 1;

struct Node {
  std::string_view Name;
  std::string_view Source;
};
constexpr Node Nodes[] = {{"Notifs", LinkActionManager::Notif}, {"WebShop", LinkActionManager::WebShop}};

InboxState& Inbox() { return *BaseNonComponent::gameState()->Account->Inbox; }

// Built anew for each round, so that it carries the current token and the number that Take has
// reached.
ApiRequest MakeCall() {
  ApiRequest call("players/inbox/listen");
  call.AddField("token", FirebaseManager::AuthToken());
  call.AddField("last", std::to_string(Inbox().LastNumber));
  // Frames that wait for answers would wait as long.
  if (!Engine::Platform::Current().HasRealClock()) call.AddField("wait", "0");
  // Has to stay above the server's 25 seconds, or a call that merely had nothing to tell would end
  // as a failure.
  call.requestTimeout = SecondsOfOneCall;
  return call;
}

}  // namespace

void RealtimeDatabaseManager::Started() {
  BaseGameManager::Started();
  FirebaseManager::OnFirebaseAuthenticated.Subscribe(*this, &RealtimeDatabaseManager::BeginToListen);
}

void RealtimeDatabaseManager::BeginToListen() {
  Inbox().ReadFrom(ServerSettings::MeetingPlace());
  // Authentication can come again, as after a refusal in Listen, and two loops would work on the
  // same LastNumber.
  _listening.Stop();
  _listening = StartRoutine(Listen());
}

Engine::Routine<> RealtimeDatabaseManager::Listen() {
  while (true) {
    // What finds no room stays with the server.
    co_await Engine::Until([this] {
      return _patience.IsOver() && DeviceStateManager::IsConnectedToInternet() &&
             LinkActionManager::HasRoom();
    });
    ApiRequest call = MakeCall();
    Engine::Routine<ApiResponse> answer = call.Response();
    const ApiResponse reply = co_await answer;
    // The token has ended, or the server has forgotten it.
    if (reply.IsRefused()) co_return FirebaseManager::Instance()->Authenticate();
    _patience.Note(!reply.Success());
    // After news the next call goes out without a pause, but not before Keep is through, since it
    // reports the new LastNumber.
    if (Take(reply)) {
      co_await LinkActionManager::Keep();
    } else {
      co_await Engine::RealSeconds(SecondsBetweenCalls);
    }
  }
}

// Also true if there was room for none of the news. Listen then waits for room at the top of its
// loop.
bool RealtimeDatabaseManager::Take(const ApiResponse& reply) {
  // The names count up through both nodes, and whatever has a lower one than the last counts as taken.
  std::map<std::int64_t, std::pair<std::string, std::string_view>> news;
  for (const Node& node : Nodes) {
    if (!reply.ContainsKey(node.Name)) continue;
    using Links = Engine::OrderedMap<std::string, std::string>;
    const auto links = JsonHelper::Deserialize<Links>(reply.Get(node.Name).Text);
    if (!links) continue;
    for (const auto& [name, link] : *links) {
      // A name that is no number counts as 0 and so is never above a LastNumber of 0 or more.
      const std::int64_t number = Engine::ParseNumber<std::int64_t>(name).value_or(0);
      if (number > Inbox().LastNumber) news.try_emplace(number, link, node.Source);
    }
  }
  // The map goes by number, whichever node a link came from: 5 from WebShop goes before 6 from
  // Notifs.
  for (const auto& [number, letter] : news) {
    // Skipping one link and taking a later one would raise LastNumber past the skipped one. If
    // room ends after 5 of 5, 6 and 7, it stays at 5.
    if (!LinkActionManager::HasRoom()) break;
    LinkActionManager::Instance()->ProcessUrl(letter.first, letter.second);
    Inbox().LastNumber = number;
  }
  return !news.empty();
}

}  // namespace Tovra
