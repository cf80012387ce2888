#include "game/Managers/Friends/ServerMove.h"

#include "engine/Core/Guid.h"
#include "engine/Network/Network.h"
#include "engine/Storage/PackageIndex.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Online/ServerSettings.h"
#include "game/State/GameState.h"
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

Engine::Routine<> ServerMove::To(std::string address, std::string friendCode,
                                 std::function<void()> onNoAnswer) {
  if (!address.empty()) {
    constexpr std::size_t MostBytes = 1 << 20;
    const Engine::HttpRequest request{
        .Url = address + "/assets/AddressableAssets/0/" + std::string(Engine::PackageIndex::FileName),
        .Timeout = 10,
        .MostBytes = MostBytes};
    const Engine::HttpResponse reply = co_await Engine::Network::Fetch(request);
    if (!IsOfThisGame(reply)) {
      onNoAnswer();
      co_return;
    }
  }

  SavedAccount& account = *BaseNonComponent::gameState()->Account;
  account.RemovePlayerMetaData(InviteManager::InviteCodeMetaKey);
  // Whoever runs the one server could otherwise speak for him on the other.
  account.SaveID = Engine::NewGuid();
  if (!friendCode.empty()) {
    const auto invitation = Engine::MakePtr<PendingLinkState>();
    invitation->Url =
        "tovra://?refBy=" + EscapedForAddress(friendCode) + "&server=" + EscapedForAddress(address);
    invitation->Source = LinkActionManager::DynamicLink;
    account.Inbox->Links.push_back(invitation);
  }
  co_await LinkActionManager::Keep();
  ServerSettings::Meet(address);
  GameEvents::Trigger_SavedGameReplaced();
}

}  // namespace Tovra
