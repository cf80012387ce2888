/*
 * Runs the whole game against a scripted server and checks how links reach the inbox, from the
 * server or from a folder on the disk, and how they are kept. The game asks again and again and
 * names the last number it has; a test changes News or Status between the frames to alter the
 * replies. The number moves on only together with a save, so most waits go through RunUntilSaved,
 * which lets the disk catch up.
 */
#include "engine/Core/Codecs.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Inbox/FirebaseManager.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Managers/Inbox/OutsideLinks.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/WebShopManagerState.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using Engine::HttpResponse;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A server that says what the test wants to those who listen.
struct InboxTest : GameTest {
  // The server is wrapped before the boot so that the first request is already seen. Only
  // listening is answered from News and Status; all else goes to the real handler. Call it once in
  // a test: a second wrapper would count each login twice, so use Boot to start the game again.
  void Start(const std::string& config = "apiUrl=" + Server::ScriptedServer::Address() + "/api") {
    dataFolder.Write("LiveConfig.txt", config);
    server.Network.Server = [this, real = server.Network.Server](const Engine::HttpRequest& request) {
      if (request.Url.ends_with("firebase/login")) Logins++;
      if (!request.Url.ends_with("inbox/listen")) return real(request);
      Heard.push_back(request.Body);
      return HttpResponse{.Status = Status, .Body = R"({"time": 1, "data": )" + News + "}"};
    };
    Boot();
  }
  // The disk takes its own time.
  void RunUntilSaved(const std::function<bool()>& condition) {
    RunUntil([&] {
      LocalCopies::FinishWriting();
      return condition();
    });
  }
  InboxState& Inbox() { return *GameStateManager::State()->Account->Inbox; }
  int CountHeard(const std::string& last) {
    // The request is JSON within a JSON string, so the quotes around the number have backslashes
    // in the body, and the search text has them too.
    return static_cast<int>(std::ranges::count_if(
        Heard, [&](const auto& body) { return body.find(R"(\"last\":\")" + last + R"(\")") != body.npos; }));
  }

  std::string News = "{}";
  int Status = 200;
  int Logins = 0;
  std::vector<std::string> Heard;
};

TEST_F(InboxTest, LinksAreKeptBeforeTheServerForgetsThemAndAReplyThatComesTwiceCountsOnce) {
  Start();
  RunFor(3);
  EXPECT_GE(CountHeard("0"), 2);
  EXPECT_LE(CountHeard("0"), 4) << "it asks once a second";
  // The reply stays the same from here on, so the links come again with every request. The entry
  // named "odd" has no number and must not be shown.
  News = R"({"Notifs": {"7": "markPlayer=1&devTag=1&id=7", "8": "alert=Hi&id=8", "odd": "alert=No"}})";
  // The game names 8 only when that number is on the disk. Two such requests mean that at least
  // one more reply with the old links has been dealt with.
  RunUntilSaved([this] { return CountHeard("8") >= 2; });
  EXPECT_EQ(Inbox().LastNumber, 8);
  EXPECT_TRUE(Screens::IsVisible("PopupMessage"));
  EXPECT_EQ(GameStateManager::State()->Account->DevTag, DevState::Developer);
  Screens::HideAll();
  RunFor(3);
  EXPECT_FALSE(Screens::IsVisible("PopupMessage"));
  EXPECT_THAT(GameStateSaveManager::Instance()->GetLocalGameStateJson(), HasSubstr(R"("n":8)"));
}

TEST_F(InboxTest, AFloodStaysWithTheServerAndDoesNotKeepThePlayerFromPlaying) {
  Start();
  std::string flood;
  for (int note = 1; note <= 2000; note++) {
    const std::string number = std::to_string(note);
    flood += (note > 1 ? ", \"" : "\"") + number + R"(": "alert=)" + number + '"';
  }
  // What comes in another node may have any number.
  News =
      R"({"Notifs": {)" + flood + R"(}, "WebShop": {"150": "webShop=1&reward=%7B%22sku%22%3A%22s%22%7D"}})";
  int screens = 0;
  RunUntilSaved([&] { return Inbox().LastNumber > 0; });
  for (int second = 0; second < 60; second++) {
    screens += Screens::IsVisible("PopupMessage");
    Screens::HideAll();
    RunFor(1);
    RunUntilSaved([] { return true; });
  }
  // In this minute 20 links are shown and 100 wait, which is as far as the game has read: 20 + 100
  // = 120. The web shop's link has the number 150, so it is still with the server.
  EXPECT_EQ(screens, 20);
  EXPECT_EQ(Inbox().Links.size(), 100u);
  EXPECT_EQ(Inbox().LastNumber, 120);
  EXPECT_TRUE(GameStateManager::State()->Commerce->WebShop->LinkActionWebShopPendingRewardModels.empty())
      << "its turn has not come, and it is not lost";
}

TEST_F(InboxTest, WhoIsNotKnownAnyMoreSignsInAnewButNotAllTheTime) {
  Start();
  RunFor(2);
  EXPECT_EQ(Logins, 1);
  const std::string token = FirebaseManager::AuthToken();
  EXPECT_THAT(token, testing::Not(IsEmpty()));
  EXPECT_THAT(GameStateSaveManager::Instance()->Save(), testing::Not(HasSubstr(token)));
  // Only listening is refused, while a login would still succeed. The user is forgotten at once,
  // yet 30 seconds pass without a new login, so that a refusing server is not flooded with them.
  Status = 401;
  RunFor(30);
  EXPECT_EQ(FirebaseManager::UserId(), "");
  EXPECT_EQ(Logins, 1);
  Status = 200;
  RunFor(40);
  EXPECT_EQ(Logins, 2);
  Heard.clear();
  RunFor(3);
  EXPECT_THAT(Heard, testing::Not(IsEmpty()));
}

TEST_F(InboxTest, NobodyListensWhereNobodyElseCanSendAnything) {
  Start("");
  RunFor(3);
  EXPECT_EQ(Logins, 0);
  EXPECT_THAT(Heard, IsEmpty());
}

TEST_F(InboxTest, ALinkFromOutsideIsTakenOnceByTheGameThatRuns) {
  Start("");
  EXPECT_TRUE(Game::IsRunningIn(dataFolder.Path()));
  OutsideLinks::Leave(dataFolder.Path(), "tovra://?coupon=1&code=NONE");
  RunUntil([] { return Screens::IsVisible("PopupCouponClaim"); });
  // Both must be empty: the file is gone once the link is taken, and the coupon once its claim is
  // over. Otherwise a restart would ask for it again.
  RunUntilSaved(
      [this] { return std::filesystem::is_empty(dataFolder.Path() / "Links") && Inbox().Coupons.empty(); });
  EXPECT_THAT(Inbox().Links, IsEmpty());

  EXPECT_THROW(OutsideLinks::Leave(dataFolder.Path(), "https://example.org"), std::invalid_argument);
  EXPECT_THROW(OutsideLinks::Leave(dataFolder.Path(), "tovra://?" + std::string(1'000'000, 'x')),
               std::invalid_argument);
  // Refused links must leave no file behind, since the running game would pick it up.
  EXPECT_TRUE(std::filesystem::is_empty(dataFolder.Path() / "Links"));
}

TEST_F(InboxTest, AnInvitationToAServerThatTheGameDoesNotKnowLeadsToWhereItIsExplained) {
  Start("");
  OutsideLinks::Leave(dataFolder.Path(), "tovra://?refBy=K7M2QX");
  RunUntil([] { return Screens::IsVisible("PopupSocial"); });
  RunFor(3);
  EXPECT_FALSE(Screens::IsVisible("PopupMessage"));
  // The code is not sent to anyone; the player only sees the screen that explains it.
  EXPECT_TRUE(std::ranges::none_of(server.Network.Requests,
                                   [](const auto& call) { return call.Url.ends_with("invite/claim"); }));
}

TEST_F(InboxTest, ARestoredGameHasWhatWaitsAndIsNotRestoredAgain) {
  Start();
  GameStateManager::State()->Account->PlayerName = "Before";
  std::string saved = GameStateSaveManager::Instance()->Save();
  GameStateManager::State()->Account->PlayerName = "After";
  std::string link = "restore=1&id=9&restoreJSON=";
  // Every byte is written as % and two digits, so that quotes, & and = in the save break neither
  // the link nor the JSON around it. That makes the link three times as long as the save, hence
  // the check of its length.
  for (const char letter : saved) link += '%' + Engine::Codecs::ToHexadecimal({&letter, 1});
  ASSERT_LE(link.size(), LinkActionManager::MostLinkBytes);
  News = R"({"Notifs": {"9": ")" + link + R"("}})";
  RunUntil(
      [] { return GameStateManager::State() && GameStateManager::State()->Account->PlayerName == "Before"; });
  // The restored save was made before link 9 came, and the server still sends that link. The
  // number has to be carried over into the restored game, or it would be restored at every start.
  Boot();
  RunFor(5);
  EXPECT_EQ(Inbox().LastNumber, 9);
  EXPECT_EQ(GameStateManager::State()->Account->PlayerName, "Before");
}

}  // namespace
}  // namespace Tovra
