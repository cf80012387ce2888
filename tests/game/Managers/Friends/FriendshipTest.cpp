/*
 * Tests how players become friends and stay so: fetching the list, claiming and sharing invite
 * codes, removing a friend, linking the phone's game service and moving to a friend's server. The
 * fixture wraps the scripted server: a request whose address ends with a path in Replies gets the
 * JSON written there, and others go on to the real handler. Start boots the game and then forgets
 * the calls made so far, so CallsOf finds those that a test has caused. Query and Claim turn calls
 * that answer later into plain results by running frames until the callback comes.
 */
#include "bench/samples/ScriptedGames.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Managers/Friends/ClaimRefusal.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Friends/PlatformServiceAccount.h"
#include "game/Online/ServerSettings.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"
#include "game/UI/Popup/Prompts/PopupLoading.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using Bench::ScriptedGames;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

SavedAccount& Account() { return *BaseComponent::gameState()->Account; }

// A game on a server for others, whose answers are made up.
class FriendshipTest : public GameTest {
 protected:
  // The settings have to be in the folder before Boot. The earlier handler is kept by copy in the
  // lambda, since the assignment replaces it. Replies is looked up at each request, so a test can
  // change an answer at any time.
  explicit FriendshipTest(const std::string& settings = "apiUrl=http://server.invalid/api") {
    dataFolder.Write("LiveConfig.txt", settings);
    server.Network.Server = [this, real = server.Network.Server](const Engine::HttpRequest& request) {
      for (const auto& [path, data] : Replies) {
        if (request.Url.ends_with(path))
          return Engine::HttpResponse{.Status = 200, .Body = R"({"data": )" + data + "}"};
      }
      return real(request);
    };
  }

  // The two seconds let the calls of the start go out, before they are cleared from the record.
  void Start() {
    Boot();
    RunFor(2);
    server.Network.Requests.clear();
  }
  std::vector<std::string> CallsOf(std::string_view path) {
    std::vector<std::string> bodies;
    for (const auto& request : server.Network.Requests) {
      if (request.Url.ends_with(path)) bodies.push_back(request.Body);
    }
    return bodies;
  }
  // assign repeats one pointer, so all entries are the same friend. That is enough where just
  // their number counts.
  static void HaveFriends(std::size_t count) {
    Account().Friends.assign(count, Engine::MakePtr<FriendState>());
  }
  // The callback writes into a local variable, so this must not return before it has come;
  // RunUntil sees to that.
  std::optional<bool> Query() {
    std::optional<bool> result;
    FriendStateManager::Instance()->QueryForFriendState([&](bool wasReplaced) { result = wasReplaced; });
    RunUntil([&] { return result.has_value(); });
    return result;
  }
  std::optional<InviteClaimResult> Claim(const std::string& code) {
    std::optional<InviteClaimResult> result;
    InviteManager::Instance()->ClaimInviteCode(code, "FriendCode",
                                               [&](const auto& given) { result = given; });
    RunUntil([&] { return result.has_value(); });
    return result;
  }

  // From the end of an address to the JSON that is wrapped as "data" in the answer. Where several
  // match, the first in the order of the keys is taken.
  std::map<std::string, std::string> Replies;
};

struct LonelyGameTest : FriendshipTest {
  // Without a server address in the settings the game has no server for others.
  LonelyGameTest() : FriendshipTest("") {}
};

TEST_F(FriendshipTest, OnlyAListThatCanBeReadTakesThePlaceOfTheFriends) {
  Start();
  std::string crowd = R"({"friends": [)";
  // Sixty here and one more where the case is completed make 61 friends, of which 50 are to be
  // kept.
  for (int number = 0; number < 60; number++) crowd += "{},";
  const struct {
    std::string Data;
    bool IsTaken;
    std::size_t Friends;
  } cases[] = {
      {R"({"friends": [{"i": "b", "n": "Bea"}, null]})", true, 1},
      {R"({"friends": []})", true, 0},
      {crowd + "{}]}", true, 50},
      {R"({"friends": [{"i": {}}]})", false, 2},
      {R"({"friends": "none"})", false, 2},
      {R"({"friends": [], "error": "no"})", false, 2},
      {R"({})", false, 2},
  };
  int updates = 0;
  const Engine::Lifetime listening;
  FriendStateManager::OnFriendsUpdated.Subscribe(listening, [&] { updates++; });
  // Each case begins with two friends, so a count of 2 afterwards means that the old list has
  // stayed. A null within a list is passed over, while a damaged friend spoils the whole list. The
  // flag also serves as the number of updates: one if taken, none if not.
  for (const auto& [data, isTaken, friends] : cases) {
    HaveFriends(2);
    updates = 0;
    Replies["friends/get"] = data;
    EXPECT_EQ(Query(), isTaken) << data;
    EXPECT_EQ(updates, isTaken) << data;
    EXPECT_THAT(Account().Friends, SizeIs(friends)) << data;
  }
  EXPECT_THAT(TakeLog(), SizeIs(1)) << "the record that is none";
}

TEST_F(FriendshipTest, WhoAsksWhileAnAnswerIsAwaitedGetsTheLaterOne) {
  Start();
  // The first answer takes three seconds and the rule is then used up, so the second question
  // would overtake it. Both callers are still to see the two friends of the later answer, and the
  // late one may not put the list back to one.
  server.Network.Rules = {{.UrlPart = "friends/get", .Delay = 3, .Times = 1}};
  Replies["friends/get"] = R"({"friends": [{"i": "a"}]})";
  std::vector<std::size_t> seen;
  const auto ask = [&] {
    FriendStateManager::Instance()->QueryForFriendState(
        [&](bool) { seen.push_back(Account().Friends.size()); });
  };
  ask();
  RunFor(0.5);
  Replies["friends/get"] = R"({"friends": [{"i": "a"}, {"i": "b"}]})";
  ask();
  RunFor(5);
  EXPECT_THAT(seen, ElementsAre(2, 2));
  EXPECT_THAT(Account().Friends, SizeIs(2));
}

TEST_F(FriendshipTest, ThePhonesFriendsAreSentOnceAndOnlyWhileThereIsRoom) {
  ScriptedGames games;
  games.isSignedIn = true;
  Start();
  auto& wants = FriendStateManager::Instance()->ShouldLoadPlatformFriends;
  // At 49 there is room for one more and the phone's friends are sent along; at 50 there is none.
  // The empty reply is no readable list, so it leaves the number of friends alone. The wish is
  // cleared in both cases, or it would be asked again.
  for (const std::size_t friends : {49u, 50u}) {
    HaveFriends(friends);
    Replies["friends/get"] = "{}";
    server.Network.Requests.clear();
    wants = true;
    Query();
    EXPECT_FALSE(wants);
    ASSERT_THAT(CallsOf("friends/get"), SizeIs(1));
    EXPECT_EQ(CallsOf("friends/get")[0].find("pgFriendIds") != std::string::npos, friends < 50);
  }
}

TEST_F(LonelyGameTest, AGameOfItsOwnKeepsItsFriendsAndAsksForNothing) {
  Start();
  HaveFriends(2);
  EXPECT_EQ(Query(), false);
  EXPECT_THAT(Account().Friends, SizeIs(2));
  EXPECT_THAT(CallsOf("friends/get"), IsEmpty());
  EXPECT_THAT(CallsOf("invite/getUrl"), IsEmpty());
}

TEST_F(FriendshipTest, ACodeMakesAFriendAndPerhapsAReferral) {
  Start();
  // The claim without a referral has to come first: once "refby" is stored, the check for "none"
  // could not hold.
  for (const char* success : {"0", "1"}) {
    Replies["invite/claim"] =
        R"({"friend": {"i": "b", "n": "<b>Bea"}, "refSuccess": ")" + std::string(success) + "\"}";
    const auto result = Claim("k7m2qx");
    EXPECT_TRUE(result->WasAdded);
    EXPECT_EQ(result->WasReferral, success == std::string("1"));
    // The character after the bracket has no width. It breaks up the tag in the friend's name, so
    // that the label shows it as text.
    EXPECT_EQ(result->Message,
              "You are now friends with <\u200B"
              "b>Bea!");
    EXPECT_EQ(Account().GetPlayerMetaData("refby").value_or("none"), result->WasReferral ? "K7M2QX" : "none");
  }
  // The code was typed in small letters and goes out in capitals.
  EXPECT_THAT(CallsOf("invite/claim")[0], HasSubstr("K7M2QX"));

  Replies["invite/claim"] = R"({"error": "Cannot claim own invitation"})";
  EXPECT_EQ(Claim("k7m2qx")->Message, "Cannot claim own invitation");
  // A friend that is text instead of a record cannot be read, which counts as an error and not as
  // a new friend.
  Replies["invite/claim"] = R"({"friend": "Bea"})";
  EXPECT_TRUE(Claim("k7m2qx")->WasError);
}

TEST_F(FriendshipTest, ARefusedFarewellIsNone) {
  Start();
  std::vector<std::string> told;
  const Engine::Lifetime listening;
  GameEvents::OnFriendRemoved.Subscribe(listening, [&](bool wasRemoved, const auto& error) {
    told.push_back(wasRemoved ? "removed" : error.value_or(""));
  });
  // The list of outcomes grows over the test, so each call waits until it is longer than before.
  // Otherwise the second call would be content with the first one's answer.
  const auto remove = [&] {
    const std::size_t before = told.size();
    InviteManager::Instance()->RemoveFriend("ida", "bea");
    RunUntil([&] { return told.size() > before; });
  };
  Replies["unFriendUsers"] = "{}";
  remove();
  Replies["unFriendUsers"] = R"({"error": "not now"})";
  remove();
  // Here no answer comes at all, so the listener gets the name of the fault in place of the
  // server's own words.
  server.Network.Rules = {{.UrlPart = "unFriendUsers", .fault = Engine::ScriptedTransport::Fault::Refused}};
  remove();
  EXPECT_THAT(told, ElementsAre("removed", "not now", "WwwError"));
}

TEST_F(FriendshipTest, WhoWaitsForACodeIsToldAfterTenSecondsThatThereIsNone) {
  Replies["invite/getUrl"] = R"({"code": ""})";
  Start();
  std::vector<std::string> codes;
  const auto ask = [&] {
    InviteManager::Instance()->GetInviteCode([&](const std::string& code) { codes.push_back(code); });
  };
  ask();
  // Nine seconds are still within the ten, and two more make eleven. The caller is then told with
  // an empty code instead of being left waiting.
  RunFor(9);
  EXPECT_THAT(codes, IsEmpty());
  RunFor(2);
  EXPECT_THAT(codes, ElementsAre(""));

  Replies["invite/getUrl"] = R"({"code": "K7M2QX"})";
  InviteManager::Instance()->StartInviteFlow();
  RunFor(1);
  EXPECT_THAT(platform.device().ClipboardText(), HasSubstr("friend code K7M2QX"));
  // The share is counted once the text has been put on the clipboard.
  EXPECT_EQ(Account().TotalInviteShareCount, 1);
}

struct FriendshipBesideTheServerTest : FriendshipTest {
  FriendshipBesideTheServerTest() : FriendshipTest("apiUrl=http://localhost:8080/api") {}
};

TEST_F(FriendshipBesideTheServerTest, WhoeverInvitesFromThereIsToldThatNobodyFollows) {
  Start();
  InviteManager::Instance()->StartInviteFlow();
  RunFor(2);
  // An address that means this very machine would lead a friend to his own, so the invitation
  // names no server and the popup says why.
  EXPECT_THAT(platform.device().ClipboardText(), testing::Not(HasSubstr("server=")));
  const auto& controller = *PopupController::Instance();
  const auto labels = Engine::FindAllBelow<Engine::Label>(controller.Object());
  EXPECT_TRUE(std::ranges::any_of(labels, [](const auto& label) {
    return std::string_view(label->Text()).find("nobody else gets to http://localhost:8080") !=
           std::string::npos;
  }));
}

TEST_F(FriendshipTest, ASignInLinksTheCloudSaveAndRemembersThePlayer) {
  ScriptedGames games;
  // The silent sign-in comes to nothing, so the dialog has to follow before friends can be asked
  // for. The order in Asked shows that.
  games.OnSilent = PlatformGameService::SignIn::Canceled;
  Replies["friends/get"] = R"({"friends": []})";
  Start();
  PlatformServiceAccount::LoadFriends();
  RunFor(1);
  EXPECT_THAT(games.Asked, ElementsAre("silent", "dialog", "friends"));
  EXPECT_TRUE(PlatformServiceAccount::IsCloudSaveLinked());
  EXPECT_TRUE(PlatformServiceAccount::IsFriendListLinked());
  EXPECT_THAT(CallsOf("friends/get"), SizeIs(1));

  games.isSignedIn = false;
  // The id is remembered from the sign-in and still known when the service reports nobody signed
  // in.
  EXPECT_EQ(PlatformServiceAccount::UserId(), "g-1");
}

TEST_F(FriendshipTest, TheSettingsLinkTheSaveWithAGameServiceWhereThereIsOne) {
  Start();
  // Searches anew at each call, since the parts of the row change with the link and a kept pointer
  // could be out of date.
  const auto find = [](std::string_view path) {
    return Engine::FindByPath(PopupController::Instance()->Find("PopupSettings")->Object(), path);
  };
  Screens::Show("PopupSettings");
  RunFor(1);
  EXPECT_FALSE(find("CloudSaveRow"));
  Screens::HideAll();

  // The game service appears just now, after the settings have been shown once without the row.
  // The popup has to decide on it at each showing.
  ScriptedGames games;
  Screens::Show("PopupSettings");
  RunFor(1);
  finger.Tap(*find("CloudSaveRow/NotConnected"));
  RunFor(1);
  EXPECT_TRUE(PlatformServiceAccount::IsCloudSaveLinked());
  EXPECT_EQ(Engine::FindOn<Engine::Label>(*find("CloudSaveRow/Caption"))->Text(), "Ida");
  finger.Tap(*find("CloudSaveRow/Connected"));
  RunFor(1);
  EXPECT_FALSE(PlatformServiceAccount::IsCloudSaveLinked());
  EXPECT_TRUE(find("CloudSaveRow/NotConnected"));
}

TEST_F(FriendshipTest, WhoRefusesConsentHasNoFriendsLinked) {
  ScriptedGames games;
  games.isSignedIn = games.NeedsConsent = true;
  Start();
  PlatformServiceAccount::LoadFriends();
  // Nothing follows the refused consent: neither the sign-in nor the friends are asked for.
  EXPECT_THAT(games.Asked, ElementsAre("consent"));
  games.Consents = true;
  // Consent alone links nothing either; the list must also have loaded.
  games.Loads = false;
  PlatformServiceAccount::LoadFriends();
  EXPECT_FALSE(PlatformServiceAccount::IsFriendListLinked());
}

TEST_F(FriendshipTest, WithoutAGameServiceNothingIsLinked) {
  Start();
  EXPECT_FALSE(PlatformServiceAccount::IsLoggedIn());
  EXPECT_EQ(PlatformServiceAccount::ServiceToggleString(), "");
  PlatformServiceAccount::LoadFriends();
  EXPECT_THAT(TakeLog(), SizeIs(1));
}

// Known refusals are shown, some in other words, and an unknown one becomes a general text. Two of
// the messages begin alike, so the longer one must not be taken for the shorter.
TEST(ClaimRefusalTest, SaysInThePlayersWordsWhyThereIsNoFriend) {
  for (const auto& [message, shown] : {
           std::pair{"Already friends with <b>Bea",
                     "Already friends with <\u200B"
                     "b>Bea"},
           {"Player not found for invite code: AB12CD", "Player not found for invite code: AB12CD"},
           {"Cannot claim own invitation", "Cannot claim own invitation"},
           {"No room for another friend", "One of you has no room for another friend"},
           {"No room for another friend who comes by himself",
            "This time your friend has to enter your code"},
           {"the cat sat on it", "error getting friend info"},
       }) {
    EXPECT_EQ(ClaimRefusalText(message), shown);
  }
}

TEST_F(FriendshipTest, NobodyLeavesHisServerUnaskedNorForOneThatIsNotThere) {
  Start();
  // The code must have arrived before the move is tried, or its comparison at the end would prove
  // nothing.
  RunUntil([] { return !InviteManager::CachedInviteCode().empty(); });
  const std::string code = InviteManager::CachedInviteCode();
  Screens::Show("PopupServer", {.Key = "https://new.example", .Source = "K7M2QX"});
  const auto question = PopupController::Instance()->Find("PopupGenericConfirm");
  const auto text = Engine::FindOn<Engine::Label>(*Engine::FindNamed(question->Object(), "Text"))->Text();
  EXPECT_THAT(text, HasSubstr("https://new.example"));
  EXPECT_THAT(text, HasSubstr("Your game stays here"));

  // Something answers at the new address, but it is not the game's server. That must end the wait
  // and leave both the meeting place and the code as they were.
  server.Network.Rules = {
      {.UrlPart = "new.example", .fault = Engine::ScriptedTransport::Fault::CaptivePortal}};
  PopupGenericConfirm::Instance()->Confirm();
  EXPECT_TRUE(Screens::IsVisible("PopupLoading"));
  RunUntil([] { return !Screens::IsVisible("PopupLoading"); });
  EXPECT_EQ(ServerSettings::MeetingPlace(), "http://server.invalid");
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
}

TEST_F(FriendshipTest, WhoeverIsTiredOfWaitingForAServerStaysWhereHeIs) {
  Start();
  server.Network.Rules = {{.UrlPart = "new.example", .Delay = 9}};
  Screens::Show("PopupServer", {.Key = "https://new.example"});
  PopupGenericConfirm::Instance()->Confirm();
  PopupLoading& waiting = *PopupLoading::Instance();
  // The button is hidden at first and is found just because inactive objects are searched too. It
  // appears within three seconds, so a quick move never shows it.
  const auto& cancel = Engine::FindNamed(waiting.Object(), "Cancel", Engine::Among::All);
  EXPECT_FALSE(cancel->IsActiveInTree());
  RunFor(3);
  EXPECT_TRUE(cancel->IsActiveInTree());
  waiting.GiveUp();
  // Long enough for the answer that was held back nine seconds to come in after all. It must not
  // carry out the move that was given up.
  RunFor(20);
  EXPECT_FALSE(Screens::IsVisible("PopupLoading"));
  EXPECT_EQ(ServerSettings::MeetingPlace(), "http://server.invalid");
}

}  // namespace
}  // namespace Tovra
