#include <set>

#include "bench/samples/PlayersCall.h"
#include "engine/Scene/Search.h"
#include "game/Core/BaseComponent.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ServerSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Settings/PopupOtherGame.h"
#include "game/UI/Popup/Settings/PopupServer.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using testing::HasSubstr;
using testing::Not;

// Two real servers. The player is at home on the first.
struct ServerMoveTest : GameTest {
  ServerMoveTest() {
    dataFolder.Write("LiveConfig.txt", "apiUrl=http://server.invalid/api");
    server.Network.Server = [this, first = server.Network.Server](const Engine::HttpRequest& request) {
      const std::string name = "http://other";
      const bool isForOther = request.Url.starts_with(name);
      if (!request.Authorization.empty()) (isForOther ? toOther : toFirst).insert(request.Authorization);
      if (!isForOther) return first(request);
      sentToOther += request.Body;
      Engine::HttpRequest passed = request;
      passed.Url.replace(0, name.size(), "http://server");
      return other.Network.Server(passed);
    };
  }

  static GameState& State() { return *BaseComponent::gameState(); }
  static SavedAccount& Account() { return *State().Account; }
  void AwaitCode() {
    RunUntil([] { return BaseComponent::gameState() && !InviteManager::CachedInviteCode().empty(); });
  }
  void Start() {
    Boot();
    AwaitCode();
  }
  void Agree() {
    PopupGenericConfirm::Instance()->Confirm();
    RunUntil([] { return !BaseComponent::gameState(); });
    AwaitCode();
    RunFor(3);
  }
  void Visit() {
    Screens::Show("PopupServer", {.Key = "http://other.invalid"});
    Agree();
  }
  void GoHome() {
    PopupServer::Instance()->OnHomeClicked();
    Agree();
    RunUntil([] { return Screens::IsVisible("PopupOtherGame"); });
  }
  // Brings a newcomer to the game there.
  static void Accept(Server::ScriptedServer& there, const std::string& guest, const std::string& code) {
    const std::string game = R"({"sid":"drawn","clid":"1","tts":1,"sits":)" +
                             std::to_string(TimeManager::Time()) + R"(,"pname":")" + guest +
                             R"(","gs":{"1":{"u":true}}})";
    there.Network.Server(::Bench::PlayersCall("invite/claim", {{"refBy", code}, {"state", game}}, guest));
  }

  Engine::TemporaryFolder otherFolder;
  Server::ScriptedServer other{otherFolder.Path()};
  // What proves the player to each.
  std::set<std::string> toFirst, toOther;
  std::string sentToOther;
};

TEST_F(ServerMoveTest, HisBusinessComesAlongAndNothingByWhichHeIsKnownAtHome) {
  Start();
  const std::string known[] = {Account().PlayerID(), Account().SaveID, InviteManager::CachedInviteCode(),
                               "me@example.com", "server.invalid"};
  Account().PlayerEmail = "me@example.com";
  State().AddTokins(77, {});
  const int tokins = State().Tokins();
  Visit();
  EXPECT_GE(State().Tokins(), tokins);
  for (const std::string& text : known) EXPECT_THAT(sentToOther, Not(HasSubstr(text)));
  for (const std::string& proof : toFirst) EXPECT_EQ(toOther.count(proof), 0u);
}

TEST_F(ServerMoveTest, AtHomeAllIsAsHeLeftItUntilHeChoosesWhatHeBrings) {
  Start();
  const std::string code = InviteManager::CachedInviteCode();
  const std::string id = Account().PlayerID();
  State().AddGems(1000, false, "test");
  const int gems = State().Gems();
  Visit();
  State().AddGems(500, false, "test");
  Account().TrackedTs += 1e9;
  Accept(server, "Jon", code);
  GoHome();
  EXPECT_EQ(State().Gems(), gems);
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
  RunUntil([] { return Account().TotalReferralCount == 1; });

  const double now = TimeManager::TimeFractional();
  PopupOtherGame::Instance()->OnTakeClicked();
  RunUntil([] { return !BaseComponent::gameState(); });
  AwaitCode();
  EXPECT_EQ(State().Gems(), gems + 500);
  EXPECT_EQ(Account().PlayerID(), id);
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
  EXPECT_NEAR(TimeManager::TimeFractional(), now, 60);
  EXPECT_EQ(toFirst.size(), 1u);
}

}  // namespace
}  // namespace Tovra
