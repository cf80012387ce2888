/*
 * Plays the pinata side gig through its screens: the fixture boots the game shortly after the bash
 * has begun and enters it, then the tests tap, jump the clock or hold back the server. What the
 * player sees is read from active labels and popup visibility, and what the game has counted from
 * the controller behind Gig. A tap starts a ring and another one strikes, so the helpers must be
 * called in that order. Record reaches the saved state itself, for tests that need counts without
 * playing for them.
 */
#include "bench/samples/Allocations.h"
#include "engine/Core/Clock.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "game/UI/Popup/SideGigs/HitCircle.h"
#include "game/UI/Popup/SideGigs/PinataEntrance.h"
#include "game/UI/Popup/SideGigs/PinataSheets.h"
#include "game/UI/Popup/SideGigs/PinataStage.h"
#include "game/UI/Popup/SideGigs/PopupPinataSideGig.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

// In Grandma's backyard on the first evening, with the shipped pinatas and the real server.
class PinataScreensTest : public GameTest {
 protected:
  // In seconds. The tests jump by the difference, 309600 seconds or 86 hours, which leads from 600
  // seconds after the first time to at least 600 after the second, when the bash is over.
  static constexpr std::int64_t Thursday = 1768464000;
  static constexpr std::int64_t Sunday = 1768773600;
  static constexpr char Bash[] = "backyard-bash";

  PinataScreensTest() {
    // The clock is set before Boot, so that the game already starts within the bash.
    platform.SetUtcNow(Engine::UtcTime(std::chrono::seconds(Thursday + 600)));
    Boot();
    GameState& state = *BaseComponent::gameState();
    for (const char* town : {"1", "2"}) state.FindOrCreateLocationState(town)->IsUnlocked = true;
    state.Account->SetPlayerName("Ida", false);
    // Gig dereferences the controller, so nothing may use it before this wait is over.
    RunUntil([] { return Pinatas().FindController(Bash) != nullptr; });
    Pinatas().MarkInfoPopupAsShown(Bash);
    Enter();
  }

  static PinataSideGigTypeHandler& Pinatas() { return *PinataSideGigTypeHandler::Instance(); }
  static const IPinataSideGigController& Gig() { return *Pinatas().FindController(Bash); }
  static PinataSideGigState& Record() {
    return **BaseComponent::gameState()->Challenges->PinataSideGigs->States.Find(Bash);
  }
  static PopupPinataSideGig& Screen() { return *PopupPinataSideGig::Instance(); }

  void Enter() {
    Screens::HideAll();
    PinataEntrance::Enter(Bash, "hud");
    RunUntil([] { return Screen().IsVisible() && !Screens::IsVisible("PopupPinataTravel"); });
    // No press reaches a screen that has just opened.
    RunFor(1);
  }
  void TapPinata() { finger.Tap(Screen().Stage().Circle().Object()); }
  // Stops at the first frame at or past the wanted progress, so the ring may be slightly further
  // than asked.
  void AwaitRing(float progress) {
    RunUntil([=] { return Gig().IsWhackSwingActive() && Gig().WhackProgress() >= progress; });
  }
  // With a good hit after the other.
  void BurstThePinata() {
    // This tap starts the first ring; the strikes follow in the loop. The loop ends at a bust
    // count of 1, so this works for the first pinata a player bursts and strikes nothing after
    // that.
    TapPinata();
    while (Gig().GetPlayerPinataBustCount() == 0) {
      AwaitRing(0.685f);
      TapPinata();
    }
  }
  static bool Says(std::string_view text, const Popup& screen = Screen()) {
    return Engine::AnyBelow(screen.Object(), Engine::Among::Active, [text](Engine::SceneObject& object) {
      const auto label = Engine::FindOn<Engine::Label>(object);
      return label && label->Text().find(text) != std::string::npos;
    });
  }
};

TEST_F(PinataScreensTest, ATapHitsWhenTheFingerCameDownHoweverLateTheFrame) {
  TapPinata();
  AwaitRing(0.6f);
  const double start = Engine::Clock::Current().RealTime();
  // A ring takes 1.6 seconds. From 0.6 the best moment is (0.685 - 0.6) * 1.6 = 0.136 seconds
  // away, while the next frame comes after 0.4, with the ring at 0.85. Only the time stamped on
  // the press can make this a perfect hit.
  const double untilPerfect = (0.685 - Gig().WhackProgress()) * 1.6;
  // A slow machine: by the time of its next frame the ring has long passed.
  platform.SetFrameLength(0.4);
  platform.Events().Fingers().Press({}, {960, 540}, start + untilPerfect);
  RunFrames();
  EXPECT_FALSE(Gig().IsWhackSwingActive());
  EXPECT_TRUE(Says("Perfect!"));
  EXPECT_TRUE(Says("+20"));
}

TEST_F(PinataScreensTest, AHundredSweetsInTheAirCostNoMemory) {
  PinataStage& stage = Screen().Stage();
  const auto burst = [&] {
    stage.Strike({.Weight = WhackWeight::Burst, .Jar = {800, 300}});
    RunFrames(20);
  };
  // All have been seen once.
  for (int time = 0; time < 6; time++) {
    // A pause longer than the 120 frames in which the air clears below, so the last three bursts
    // start anew and must reach the hundred by themselves.
    if (time == 3) RunFrames(180);
    burst();
  }
  EXPECT_GE(stage.SweetsInTheAir(), 100);
  int costlyFrames = 0;
  for (int frame = 0; frame < 120; frame++) costlyFrames += AllocationsDuring([this] { RunFrames(); }) > 0;
  EXPECT_EQ(stage.SweetsInTheAir(), 0);
  // Now and then the game looks after the business.
  EXPECT_LT(costlyFrames, 10);
}

TEST_F(PinataScreensTest, WhoeverLeavesABurstStillGetsItsGiftAndFindsTheNextPinata) {
  BurstThePinata();
  const int candy = Gig().TeamCandies();
  RunFrames(10);
  Screen().OnLeaveClicked();
  RunFor(1);
  EXPECT_TRUE(PopupRewards::Instance()->IsVisible());
  EXPECT_FALSE(Screen().IsVisible());
  Enter();
  RunFrames(2);
  EXPECT_TRUE(Screen().Stage().IsPinataThere());
  EXPECT_TRUE(Says("Clucky 120 / 120"));
  // The burst was counted before the player left, and coming back must not count it again.
  EXPECT_EQ(Gig().TeamCandies(), candy);
}

TEST_F(PinataScreensTest, ASecondTapByMistakeSkipsNoBurst) {
  BurstThePinata();
  RunFrames(20);
  TapPinata();
  RunFrames(10);
  EXPECT_FALSE(PopupRewards::Instance()->IsVisible());
  // The tap 20 frames after the burst was ignored. This wait brings the gift to rest, and from
  // then on a tap leads on to the rewards.
  RunFor(0.6);
  TapPinata();
  RunFrames(2);
  EXPECT_TRUE(PopupRewards::Instance()->IsVisible()) << "the gift has come to rest";
}

TEST_F(PinataScreensTest, ABurstAsTheBashEndsShowsItsGiftBeforeTheFarewell) {
  BurstThePinata();
  RunFrames(10);
  platform.JumpClock(Sunday - Thursday);
  RunUntil([] { return !Screen().IsVisible(); });
  EXPECT_TRUE(PopupRewards::Instance()->IsVisible());
  EXPECT_FALSE(PopupPinataEnd::Instance()->IsVisible());
  // The farewell waits for this: while the gift is on show it stays closed, though the bash has
  // ended.
  PopupRewards::Instance()->Hide();
  RunUntil([] { return PopupPinataEnd::Instance()->IsVisible(); });
}

TEST_F(PinataScreensTest, NothingStaysOpenOverTheFarewell) {
  Screen().OnTeamClicked();
  RunFor(1);
  ASSERT_TRUE(Screens::IsVisible("PopupPinataParticipants"));
  // A mate's, who has been tapped there.
  Screens::Show("PopupProfile", {.Key = BaseComponent::gameState()->Account->PlayerID()});
  ASSERT_TRUE(Screens::IsVisible("PopupProfile"));
  platform.JumpClock(Sunday - Thursday);
  RunUntil([] { return PopupPinataEnd::Instance()->IsVisible(); });
  EXPECT_FALSE(Screens::IsVisible("PopupPinataParticipants"));
  EXPECT_FALSE(Screens::IsVisible("PopupProfile"));
}

TEST_F(PinataScreensTest, TheTeamsGiftsAreOfferedOnlyToWhomTheyOpen) {
  // With its requests refused, the server cannot replace the counts written by hand below. The
  // team's 1000 candies alone bring no offer; the player's own busts have to be there too.
  server.Network.Rules = {{.UrlPart = "sidegig", .fault = Engine::ScriptedTransport::Fault::Refused}};
  Record().Team->TeamCandies = 1000;
  Enter();
  EXPECT_FALSE(Says("Open gifts"));
  Record().Pinata->PersonalBustCount = 2;
  Enter();
  EXPECT_TRUE(Says("Open gifts"));
}

TEST_F(PinataScreensTest, TheFarewellOffersNoGiftsBeforeTheServerHasCounted) {
  // These are counts that bring the offer while the bash runs. After its end they are not enough
  // until the server has answered, which it can do once the rules are cleared.
  Record().Pinata->PersonalBustCount = 2;
  Record().Team->TeamCandies = 1000;
  server.Network.Rules = {{.UrlPart = "sidegig", .fault = Engine::ScriptedTransport::Fault::Refused}};
  platform.JumpClock(Sunday - Thursday);
  const PopupPinataEnd& farewell = *PopupPinataEnd::Instance();
  RunUntil([&] { return farewell.IsVisible(); });
  EXPECT_TRUE(Says("Waiting for the server", farewell));
  EXPECT_FALSE(Says("Open gifts", farewell));
  server.Network.Rules.clear();
  RunUntil([&] { return !Says("Waiting for the server", farewell); });
  EXPECT_FALSE(Gig().IsWaitingForServer());
}

TEST_F(PinataScreensTest, AfterItsGiftTheNextPinataDropsAndItsRingStartsByItself) {
  BurstThePinata();
  RunFrames(10);
  EXPECT_TRUE(Says("Sprouty burst!"));
  RunUntil([] { return PopupRewards::Instance()->IsVisible(); });
  EXPECT_FALSE(Gig().IsWhackSwingActive());
  PopupRewards::Instance()->Hide();
  // Nobody taps after the gift is hidden, so this wait ends only if the ring starts by itself.
  AwaitRing(0.1f);
  EXPECT_TRUE(Says("Clucky"));
}

}  // namespace
}  // namespace Tovra
