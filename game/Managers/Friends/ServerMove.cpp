#include "game/Managers/Friends/ServerMove.h"

#include "engine/Core/Guid.h"
#include "engine/Network/Network.h"
#include "engine/Storage/PackageIndex.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

// Other web servers have pages, too.
bool IsOfThisGame(const Engine::HttpResponse& reply) {
  if (!reply.IsOk()) return false;
  try {
    return !Engine::PackageIndex::Read(reply.Body).Packages.empty();
  } catch (const std::exception&) {
    return false;
  }
}

}  // namespace

Engine::Routine<> ServerMove::To(Aim aim, std::function<void(Refusal)> onRefused) {
  const std::string& address = aim.Address;
  if (!address.empty()) {
    constexpr std::size_t MostBytes = 1 << 20;
    const Engine::HttpRequest request{
        .Url = address + "/assets/AddressableAssets/0/" + std::string(Engine::PackageIndex::FileName),
        .Timeout = 10,
        .MostBytes = MostBytes};
    const Engine::HttpResponse reply = co_await Engine::Network::Fetch(request);
    if (!IsOfThisGame(reply)) {
      onRefused(Refusal::NoServer);
      co_return;
    }
    // Or he would be refused there for good, and have no way to tell why.
    ApiRequest signIn("players/firebase/login");
    signIn.ServersAddress = address;
    if (aim.IsOldServer) signIn.AddField("state", GameStateSaveManager::Instance()->Save());
    const ApiResponse answer = co_await signIn.Response();
    if (!answer.Success()) {
      onRefused(answer.IsStranger() ? Refusal::Stranger : Refusal::NoServer);
      co_return;
    }
  }

  SavedAccount& account = *BaseNonComponent::gameState()->Account;
  account.RemovePlayerMetaData(InviteManager::InviteCodeMetaKey);
  if (!aim.IsOldServer) {
    account.Friends.clear();
    RateMarks::ProfitMultipliersChanged();
    // Whoever runs the one server could otherwise speak for him on the other.
    if (!address.empty()) account.SaveID = Engine::NewGuid();
  }
  if (!aim.FriendCode.empty()) {
    const auto invitation = Engine::MakePtr<PendingLinkState>();
    invitation->Url =
        "tovra://?refBy=" + EscapedForAddress(aim.FriendCode) + "&server=" + EscapedForAddress(address);
    invitation->Source = LinkActionManager::DynamicLink;
    account.Inbox->Links.push_back(invitation);
  }
  co_await LinkActionManager::Keep();
  ServerSettings::Meet(address);
  GameEvents::Trigger_SavedGameReplaced();
}

void ServerMove::GoHome() {
  if (const auto& game = BaseNonComponent::gameState()) {
    game->Account->RemovePlayerMetaData(InviteManager::InviteCodeMetaKey);
    game->Account->Friends.clear();
    GameStateSaveManager::Instance()->Save();
  }
  ServerSettings::Meet("");
  GameEvents::Trigger_SavedGameReplaced();
}

}  // namespace Tovra
