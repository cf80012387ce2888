#include <set>

#include "bench/samples/PlayersCall.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Core/BaseComponent.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Online/ServerSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using testing::HasSubstr;

// Two real servers, of which the player knows the first. That one has another address, too.
struct ServerMoveTest : GameTest {
  ServerMoveTest() {
    dataFolder.Write("LiveConfig.txt", "apiUrl=http://server.invalid/api");
    server.Network.Server = [this, first = server.Network.Server](const Engine::HttpRequest& request) {
      const bool isForOther = request.Url.starts_with("http://other.invalid");
      if (!request.Authorization.empty()) (isForOther ? toOther : toFirst).insert(request.Authorization);
      Engine::HttpRequest passed = request;
      for (const std::string name : {"http://other", "http://alias"}) {
        if (request.Url.starts_with(name)) passed.Url.replace(0, name.size(), "http://server");
      }
      return isForOther ? other.Network.Server(passed) : first(passed);
    };
  }

  static SavedAccount& Account() { return *BaseComponent::gameState()->Account; }
  void Start() {
    Boot();
    RunUntil([] { return !InviteManager::CachedInviteCode().empty(); });
  }
  void Agree() {
    PopupGenericConfirm::Instance()->Confirm();
    RunUntil([] { return !BaseComponent::gameState(); });
    RunUntil([] { return BaseComponent::gameState() && !InviteManager::CachedInviteCode().empty(); });
    RunFor(3);
  }
  void MoveTo(const std::string& address) {
    Screens::Show("PopupServer", {.Key = address});
    Agree();
  }
  static std::string Question() {
    const auto question = PopupController::Instance()->Find("PopupGenericConfirm");
    return Engine::FindOn<Engine::Label>(*Engine::FindNamed(question->Object(), "Text"))->Text();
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
};

TEST_F(ServerMoveTest, APlayerTakesHisBusinessAlongAndFindsHisOldAccountWhenHeComesBack) {
  Start();
  const std::string code = InviteManager::CachedInviteCode();
  const std::string id = Account().PlayerID();
  const std::string saveId = Account().SaveID;
  BaseComponent::gameState()->AddTokins(77, {});

  MoveTo("http://other.invalid");
  EXPECT_NE(InviteManager::CachedInviteCode(), code);
  EXPECT_EQ(Account().PlayerID(), id);
  EXPECT_GE(BaseComponent::gameState()->Tokins(), 77);
  EXPECT_NE(Account().SaveID, saveId) << "it is a proof, too";
  MoveTo("http://server.invalid");
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
  EXPECT_EQ(toFirst.size(), 1u);
  EXPECT_EQ(toOther.size(), 1u);
  EXPECT_NE(toFirst, toOther);
}

TEST_F(ServerMoveTest, WhatCameWhileHeWasOnAnotherServerWaitsForHim) {
  Start();
  const std::string code = InviteManager::CachedInviteCode();
  MoveTo("http://other.invalid");
  Accept(server, "Jon", code);
  RunFor(5);
  Accept(other, "Bea", InviteManager::CachedInviteCode());
  RunUntil([] { return Account().TotalReferralCount == 1; });
  RunFor(5);
  Screens::HideAll();
  MoveTo("http://server.invalid");
  RunUntil([] { return Account().TotalReferralCount == 2; });
}

TEST_F(ServerMoveTest, AFriendWhoKnowsTheServerByAnotherAddressIsFoundOnIt) {
  Start();
  const ApiResponse jon(server.Network.Server(::Bench::PlayersCall("invite/getUrl", {}, "Jon")));
  Screens::Show("PopupServer", {.Key = "http://alias.invalid", .Source = jon.Get("code").Text});
  PopupGenericConfirm::Instance()->Confirm();
  RunUntil([] {
    if (!Screens::IsVisible("PopupLoading")) Screens::HideAll();
    return FriendStateManager::FriendCount() == 1;
  });
  EXPECT_EQ(ServerSettings::MeetingPlace(), "http://server.invalid");
}

TEST_F(ServerMoveTest, AServerWithANewAddressStillKnowsThePlayerWhoVouchesForIt) {
  Start();
  const std::string code = InviteManager::CachedInviteCode();
  Screens::Show("PopupServer", {.Key = "http://alias.invalid"});
  PopupGenericConfirm::Instance()->Confirm();
  RunUntil([] { return !Screens::IsVisible("PopupLoading"); });
  RunFor(1);
  EXPECT_EQ(ServerSettings::MeetingPlace(), "http://server.invalid") << "he has yet to answer";
  EXPECT_THAT(Question(), HasSubstr("http://alias.invalid already knows you"));
  Agree();
  EXPECT_EQ(ServerSettings::MeetingPlace(), "http://alias.invalid");
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
}

}  // namespace
}  // namespace Tovra
