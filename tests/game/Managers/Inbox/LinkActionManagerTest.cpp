/*
 * Hands links to the manager and checks what the player sees, what is saved and what changes in
 * his account. Viewer takes the place of the real screens and counts as busy after showing one
 * thing, until TakeSeen frees it. Follow is therefore one link and one look, while ProcessUrl
 * alone only queues. Waiting links live in the saved inbox and not in the manager, so Start can
 * replace the manager in the middle of a test, as a restart would.
 */
#include "engine/Scene/World.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Shows what he is shown, one thing at a time.
struct Viewer final : Presentation {
  // Presentation has a single Replacement, which is cleared when the viewer goes, so only one
  // viewer may exist at a time.
  Viewer() { Replacement = this; }
  ~Viewer() override { Replacement = nullptr; }

  bool IsScreenInTheWay(std::string_view) const override { return IsBusy; }
  bool ShowAlert(std::string_view title, std::string_view text) override {
    return Show(std::string(title).append(": ").append(text));
  }
  bool ShowScreen(std::string_view name, std::string_view key, std::string_view source) override {
    return Show(std::string(name).append(" ").append(key).append(source.empty() ? "" : " ").append(source));
  }
  // Being busy at once is what keeps a second link from being shown in the same run of frames.
  bool Show(std::string what) {
    Seen.push_back(std::move(what));
    return IsBusy = true;
  }

  std::vector<std::string> Seen;
  bool IsBusy = false;
};

struct LinkActionManagerTest : EconomyTest {
  LinkActionManagerTest() {
    Configure(R"("testGroups": [{"k": "g", "v": 3}])");
    StandAt("1");
    Start();
  }

  void Start() {
    // The old manager goes first; two of them would work on the same inbox.
    if (manager) manager->Object().Destroy();
    manager = Engine::World::Current().Root().AddChild("Links").Add<LinkActionManager>();
    manager->OnBootupStarted();
    manager->OnBootupCompleted();
  }
  // The frames run before the viewer is freed, so a call returns at most one thing, and the next
  // link has to wait for the next call.
  std::vector<std::string> TakeSeen() {
    RunFrames(20);
    viewer.IsBusy = false;
    return std::exchange(viewer.Seen, {});
  }
  std::vector<std::string> Follow(std::string_view url, std::string_view source = "notif") {
    manager->ProcessUrl(url, source);
    return TakeSeen();
  }
  const InboxState& Inbox() { return *state->Account->Inbox; }

  FakeServices services;
  Viewer viewer;
  Engine::Ref<LinkActionManager> manager;
};

TEST_F(LinkActionManagerTest, ALinkShowsWhatItsParametersSay) {
  // An empty text means that nothing may be shown: for a value with a second = in it, for a reward
  // or coupon without its main parameter, and for unknown actions. The name with a tag gets an
  // invisible character after the <, so that it is shown as text and not read as markup.
  const std::pair<const char*, const char*> cases[] = {
      {"any://where?alert=Hello%20there&title=News", "News: Hello there"},
      {"alert=Hello+there", "Message For You: Hello there"},
      {"alert=a=b", ""},
      {"inviteClaimed=1&friendName=%3Cb%3EJon", "Invite Claimed: <\u200Bb>Jon accepted your Invitation"},
      {"inviteClaimed=1&friendName=Jon&count=3",
       "Invite Claimed: 3 friends accepted your Invitation, most recently Jon"},
      {"adminReward=1&reward=%5B%5D", "PopupAdminReward [] Here's your gift"},
      {"adminReward=1&message=Hi", ""},
      {"coupon=1&code=ABC", "PopupCouponClaim ABC"},
      {"coupon=1", ""},
      {"nothing=1", ""},
      {"", ""}};
  TimeManager::ServerTimeSetThisSession = true;
  for (const auto& [url, shown] : cases) {
    const auto seen = Follow(url);
    EXPECT_EQ(seen.empty() ? "" : seen.front(), shown) << url;
    EXPECT_THAT(Inbox().Links, IsEmpty()) << url;
  }
  // The two invitations count 1, as no count is given, and 3.
  EXPECT_EQ(state->Account->TotalReferralCount, 4);
}

TEST_F(LinkActionManagerTest, OnlyThreeActionsFollowALinkThatAnybodyMayHaveWritten) {
  TimeManager::ServerTimeSetThisSession = true;
  for (int time = 0; time < 2; time++)
    EXPECT_THAT(Follow("tovra://?coupon=1&code=ABC", "DynamicLink"), ElementsAre("PopupCouponClaim ABC"))
        << "whoever opens it again wants it again";
  for (const char* url :
       {"alert=Hi", "adminReward=1&reward=x", "markPlayer=1&devTag=1", "restore=1", "webShop=1"})
    EXPECT_THAT(Follow(url, "DynamicLink"), IsEmpty()) << url;
  EXPECT_THAT(Follow("coupon=1&code=ABC", "stranger"), IsEmpty());
  // Marking a player shows no screen, so the empty lists above would not reveal it. The tag must
  // be unchanged as well.
  EXPECT_EQ(state->Account->DevTag, DevState::FallbackBuildState);
}

TEST_F(LinkActionManagerTest, WhatWaitsIsKeptWithTheGameAndComesOnceInItsOrder) {
  viewer.IsBusy = true;
  for (const char* url : {"alert=1", "alert=2", "alert=1"}) manager->ProcessUrl(url, "notif");
  RunFrames(20);
  EXPECT_THAT(viewer.Seen, IsEmpty());
  // All three are stored, even the repeated one, because none has been shown yet.
  EXPECT_EQ(Inbox().Links.size(), 3u);
  Start();
  viewer.IsBusy = false;
  services.Calls.clear();
  EXPECT_THAT(TakeSeen(), ElementsAre("Message For You: 1"));
  // One message takes the list from three to one: the repeated alert is dropped with the first,
  // and only "alert=2" is shown after it.
  EXPECT_EQ(Inbox().Links.size(), 1u);
  EXPECT_THAT(services.Calls, ElementsAre("local save"));
  EXPECT_THAT(TakeSeen(), ElementsAre("Message For You: 2"));
  // A link that was followed is ignored for as long as this manager lives. After the next Start
  // the same text counts as a new link. Coupons from a DynamicLink are not held to this, as the
  // test above shows.
  EXPECT_THAT(Follow("alert=1"), IsEmpty());
  Start();
  EXPECT_THAT(TakeSeen(), IsEmpty());
  EXPECT_THAT(Follow("alert=1"), ElementsAre("Message For You: 1"));
}

TEST_F(LinkActionManagerTest, AUnfinishedCouponIsAskedForAgain) {
  TimeManager::ServerTimeSetThisSession = true;
  const auto coupon = Engine::MakePtr<CouponClaimState>();
  // The code contains & and =, which would cut it short if it were put into a link as it is.
  coupon->Code = "A&B=1";
  coupon->RequestId = "drawn";
  state->Account->Inbox->Coupons.push_back(coupon);
  Start();
  EXPECT_THAT(TakeSeen(), ElementsAre("PopupCouponClaim A&B=1"));
}

TEST_F(LinkActionManagerTest, WhatCannotBeReadIsRefusedWithAReasonAndKeepsNothingElseFromComing) {
  const std::pair<std::string, const char*> cases[] = {
      {"alert=Hi&&", "two parameters of one name"},
      {"alert=" + std::string(1'000'000, 'x'), "too long"},
      {"testGroup=1&group=g", "Invalid testGroup link action"},
      {"tournamentBan=1", "Invalid assign link action"},
      {"webShop=1&reward=%7B", "Could not add pending reward"},
  };
  Engine::World::Current().Root().AddChild("Tournaments").Add<TournamentEventManager>();
  for (const auto& [url, reason] : cases) {
    manager->ProcessUrl(url, "notif");
    // A good link follows each bad one, to show that the queue goes on. Its text comes from the
    // reason because a repeated alert would be ignored; nine letters are just enough to tell
    // "Invalid t" from "Invalid a".
    EXPECT_THAT(Follow("alert=" + std::string(reason).substr(0, 9)), testing::SizeIs(1)) << reason;
    const auto lines = TakeLog();
    ASSERT_FALSE(lines.empty()) << reason;
    EXPECT_THAT(lines.back(), HasSubstr(reason));
  }
}

TEST_F(LinkActionManagerTest, AccountsAreMarkedGroupedAndBanned) {
  Engine::World::Current().Root().AddChild("Tournaments").Add<TournamentEventManager>();
  Follow("testGroup=1&group=g&assign=t");
  EXPECT_TRUE(TestGroupManager::IsInGroup("g"));
  // Only "t" puts him into the group. The longer word takes him out again, so the value must be
  // written exactly.
  Follow("testGroup=1&group=g&assign=true");
  EXPECT_FALSE(TestGroupManager::IsInGroup("g"));

  // A number and the exact name are both understood, but case matters: "developer" in small
  // letters falls back to the default state.
  const std::pair<const char*, DevState> tags[] = {
      {"1", DevState::Developer}, {"developer", DevState::FallbackBuildState}, {"User", DevState::User}};
  for (const auto& [tag, expected] : tags) {
    Follow(std::string("markPlayer=1&devTag=") + tag);
    EXPECT_EQ(state->Account->DevTag, expected) << tag;
  }
  services.Calls.clear();
  Follow("markPlayer=1&devTag=2");
  // The tag stays the same, and the one save that remains is the local one.
  EXPECT_THAT(services.Calls, ElementsAre("local save")) << "he was that before";

  // A tournament is created first, so that the empty list below shows that the ban removes what he
  // had begun.
  state->Challenges->FindOrCreateTournamentState("t");
  Follow("tournamentBan=1&assign=1");
  EXPECT_TRUE(state->Account->IsTournamentBanned);
  EXPECT_TRUE(state->Challenges->AllTournamentState.empty());
  EXPECT_EQ(services.UserProperties["tournament_banned"], FakeServices::Value("True"));
}

}  // namespace
}  // namespace Tovra
