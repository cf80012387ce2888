#include <set>

#include "game/Core/BaseComponent.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

// Two real servers, of which the player knows the first.
struct ServerMoveTest : GameTest {
  ServerMoveTest() {
    dataFolder.Write("LiveConfig.txt", "apiUrl=http://server.invalid/api");
    server.Network.Server = [this, first = server.Network.Server](const Engine::HttpRequest& request) {
      const bool isForOther = request.Url.starts_with("http://other.invalid");
      if (!request.Authorization.empty()) (isForOther ? toOther : toFirst).insert(request.Authorization);
      if (!isForOther) return first(request);
      Engine::HttpRequest passed = request;
      passed.Url.replace(7, 5, "server");
      return other.Network.Server(passed);
    };
  }

  void MoveTo(const std::string& address) {
    Screens::Show("PopupServer", {.Key = address});
    PopupGenericConfirm::Instance()->Confirm();
    RunUntil([] { return !BaseComponent::gameState(); });
    RunUntil([] { return BaseComponent::gameState() && !InviteManager::CachedInviteCode().empty(); });
    RunFor(3);
  }

  Engine::TemporaryFolder otherFolder;
  Server::ScriptedServer other{otherFolder.Path()};
  // What proves the player to each.
  std::set<std::string> toFirst, toOther;
};

TEST_F(ServerMoveTest, APlayerTakesHisBusinessAlongAndFindsHisOldAccountWhenHeComesBack) {
  Boot();
  RunUntil([] { return !InviteManager::CachedInviteCode().empty(); });
  const std::string code = InviteManager::CachedInviteCode();
  const std::string id = BaseComponent::gameState()->Account->PlayerID();
  const std::string saveId = BaseComponent::gameState()->Account->SaveID;
  BaseComponent::gameState()->AddTokins(77, {});

  MoveTo("http://other.invalid");
  EXPECT_NE(InviteManager::CachedInviteCode(), code);
  EXPECT_EQ(BaseComponent::gameState()->Account->PlayerID(), id);
  EXPECT_GE(BaseComponent::gameState()->Tokins(), 77);
  EXPECT_NE(BaseComponent::gameState()->Account->SaveID, saveId) << "it is a proof, too";
  MoveTo("http://server.invalid");
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
  EXPECT_EQ(toFirst.size(), 1u);
  EXPECT_EQ(toOther.size(), 1u);
  EXPECT_NE(toFirst, toOther);
}

}  // namespace
}  // namespace Tovra
