/*
 * Follows the event button from the countdown of an event the player may join, through taking
 * part, to collecting the rewards. Each step moves the start of the event relative to the current
 * time, and Shown lets time and frames pass before it reads the label.
 */
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/UI/Hud/Events/EventActiveHUD.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

struct EventActiveHUDTest : SmallWorldTest {
  EventActiveHUDTest() {
    PutEventBalance("Card");
    Open("2").PrestigeCount = 1;
    state->Challenges->HasCompletedStarterEvent = true;
  }

  // What the button says above itself. Empty while it is out of sight.
  std::string Shown() {
    PassTime(1);
    RunFrames(2);
    if (!button.IsVisible()) return {};
    return Engine::FindBelow<Engine::Label>(*Engine::FindNamed(button.Object(), "Time"))->Text();
  }

  // Members are initialised before the constructor's body runs, so the button exists before the
  // event balance is put in and has to notice it later.
  EventActiveHUD& button = *Engine::FindOn<EventActiveHUD>(
      Engine::Layouts::Instantiate("Hud/Events/Button", Engine::World::Current().Root()));
};

TEST_F(EventActiveHUDTest, ItLeadsFromTheInvitationToTheRewards) {
  EventSetting& fair = *EventManager::FindEventSetting("eventA");
  const std::int64_t length = fair.DurationSeconds();
  const auto begin = [&](std::int64_t secondsAgo) {
    // The extra second makes up for the one that Shown lets pass: after begin(length - 90),
    // exactly 90 seconds are left when the label is read.
    fair.SetStartTimestamp(TimeManager::Time() + 1 - secondsAgo);
  };
  begin(length - 90);
  EXPECT_EQ(Shown(), "01:30");
  Location("2").IsUnlocked = false;
  EXPECT_EQ(Shown(), "") << "he may not join";

  JoinEvent("eventA");
  begin(length - 60);
  EXPECT_EQ(Shown(), "01:00");
  StandAt("eventA");
  begin(length - 30);
  EXPECT_EQ(Shown(), "30");
  StandAt("1");
  begin(length);
  // The whole length has passed by now, so the countdown gives way to the rewards.
  EXPECT_EQ(Shown(), "COLLECT");
  button.OnClicked();
  EXPECT_EQ(screens.Opened.back(), "PopupEventVaultEnd eventA");
}

TEST_F(EventActiveHUDTest, AnEventThatIsMissingIsReportedAndDoesNotHideTheNext) {
  JoinEvent("eventGone");
  EventManager::FindEventSetting("eventA")->SetStartTimestamp(0);
  // Called only for the time and frames it runs; its text is not needed.
  Shown();
  EXPECT_TRUE(button.IsVisible());
  button.OnClicked();
  EXPECT_THAT(screens.Seen, testing::SizeIs(1));
  EXPECT_THAT(screens.Opened, testing::IsEmpty());
}

}  // namespace
}  // namespace Tovra
