/*
 * Plays the lessons on single features inside a running game and checks when they show, when they
 * step aside and what they leave locked, recorded or reported. The fixture furnishes a town and
 * marks the lessons that have a place as given; Begin then takes one mark back and shows that
 * lesson. From there the tests let game time pass, tap objects by their path in the scene, and
 * read the result from the step number, the tapping hand, the open screens, the tutorial gates and
 * the saved guidance. Most effects need frames to run, so a change to the state is usually
 * followed by RunFor before it is checked.
 */
#include <gmock/gmock.h>

#include "bench/samples/Absence.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Application/Application.h"
#include "engine/Drawing/View.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/Rooms/RoomUpgradeButton.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Lessons/LessonManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Hud/Alerts/HUDAlertController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/UI/Tutorial/Lessons/HUDAlertReminderManager.h"
#include "game/UI/Tutorial/TutorialRoot.h"
#include "game/UI/Tutorial/TutorialStepController.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

// The members are built before the constructor's body runs, so the game is already there when the
// body changes its state. A test starts with two furnished rooms at level 40, a billion in cash
// and a first tutorial that counts as completed.
struct FeatureLessonsTest : testing::Test {
  FeatureLessonsTest() {
    State().Guidance->HasCompletedTutorial = true;
    Bench::Furnish(played, {.Rooms = 2, .Level = 40});
    State().CurrentCountryState()->SetCash(1e9);
    // Mark() points at the saved flag of a lesson. With the flags set, these lessons do not begin
    // by themselves in the middle of a test about another one. A test that wants a lesson to come
    // on its own clears its flag again.
    for (const Lesson& lesson : Lessons()) {
      if (lesson.HasPlace()) *lesson.Mark() = true;
    }
  }

  // Looks the state up at each call instead of keeping a reference. Being static, it can also be
  // used in lambdas without a capture.
  static GameState& State() { return *GameStateManager::State(); }
  // The name must belong to a lesson, because the result of Find is dereferenced unchecked. The
  // mark is cleared before ShowTutorial, so the lesson is not taken for one already given. The
  // reference still serves after the lesson has ended, when StepOf reads 0.
  static FeatureTutorialManager& Begin(std::string_view name) {
    FeatureTutorialManager& lesson = *FeatureTutorialManager::Find(name);
    *LessonCalled(name).Mark() = false;
    lesson.ShowTutorial();
    return lesson;
  }
  // Gives 0 both for a lesson that is not showing and for one without an active step, so 0 can
  // stand for "over" in the checks; real steps count from 1.
  static int StepOf(const FeatureTutorialManager& lesson) {
    const auto step = lesson.IsShowing() ? lesson.ActiveTutorialStepController() : nullptr;
    return step ? step->StepNumber() : 0;
  }
  // Searches below the lesson's own object only, so that the hand of another lesson or of the
  // reminder, which has the same name, does not count.
  static bool ShowsHand(const FeatureTutorialManager& lesson) {
    return static_cast<bool>(Engine::FindNamed(lesson.Object(), "Tapping hand"));
  }
  // The path must lead to an object at that moment, since the target is dereferenced unchecked. A
  // second of game time follows the tap, so whatever it sets off has had frames to happen before
  // the next check.
  void Tap(std::string_view path) {
    const auto target = Engine::FindByPath(Engine::World::Current().Root(), path);
    Engine::ScriptedFinger(played.platform, Engine::Application::Current()).Tap(*target);
    played.game.RunFor(1);
  }
  // With a finger on nothing that matters.
  void PlayOnForAMinute(Engine::Vector2 place = Engine::View::Center()) {
    // Twelve taps, five seconds apart, make up the minute. The touches matter: a lesson treats a
    // player who is active differently from a phone that lies untouched.
    for (int seconds = 0; seconds < 60; seconds += 5) {
      Engine::ScriptedFinger(played.platform, Engine::Application::Current()).Tap(place);
      played.game.RunFor(5);
    }
  }

  Bench::PlayedGame played;
  // His first day is over already.
  const TutorialGates::FirstLesson isTaught;
};

TEST_F(FeatureLessonsTest, WhoeverClosesTheMapTwiceIsLeftAloneAndNothingStaysLocked) {
  const FeatureTutorialManager& lesson = Begin("LocationUnlockedTutorialManager");
  // The expected step at the start of each round. After the first closing the lesson returns to
  // step 1, after the second it is gone, and the last round stops before it would open the map
  // again.
  for (const int step : {1, 1, 0}) {
    played.game.RunFor(3);
    ASSERT_EQ(StepOf(lesson), step);
    if (step == 0) break;
    Tap("MapButtonController/Button");
    EXPECT_EQ(StepOf(lesson), 2);
    Tap("SingleCountryMapPopup/Close");
  }
  // Giving up is not completing: the flag stays clear, and both closings together leave a single
  // attempt on record.
  EXPECT_FALSE(State().Guidance->HasCompletedLocationExpandTutorial);
  EXPECT_EQ(State().Guidance->LessonAttempts.Find("LocationUnlockedTutorialManager")[0], 1);
  Tap("HUDSettingsButton/Button");
  EXPECT_TRUE(Screens::IsVisible("PopupSettings"));
}

TEST_F(FeatureLessonsTest, WhoeverHasSpentTheCashForAnotherPlaceMayPressAllButtonsAgain) {
  // Runs the same course for two lessons. Without the cash the hand goes and the other buttons
  // answer, but the lesson is only suspended: once the cash is back, so is the hand. Conclude at
  // the end clears the way for the next call.
  const auto expectFreedom = [this](std::string_view name) {
    SCOPED_TRACE(name);
    State().CurrentCountryState()->SetCash(1e30);
    FeatureTutorialManager& lesson = Begin(name);
    played.game.RunFor(1);
    EXPECT_TRUE(ShowsHand(lesson));
    State().CurrentCountryState()->SetCash(0);
    played.game.RunFor(1);
    EXPECT_FALSE(ShowsHand(lesson));
    Tap("HUDSettingsButton/Button");
    EXPECT_TRUE(Screens::IsVisible("PopupSettings"));
    Screens::HideAll();
    State().CurrentCountryState()->SetCash(1e30);
    played.game.RunFor(1);
    EXPECT_TRUE(ShowsHand(lesson));
    lesson.Conclude();
  };
  expectFreedom("LocationUnlockedTutorialManager");
  // The lesson on countries comes second because it is tried with businesses in towns 2 to 5,
  // which the lesson on another town must not find there yet.
  for (const char* town : {"2", "3", "4", "5"}) Bench::BuildBusiness({.LocationId = town});
  expectFreedom("CountryUnlockTutorial");
}

TEST_F(FeatureLessonsTest, OnTheMapOnlyTheNextStopAnswersWhileThatIsTaught) {
  for (const char* town : {"2", "3", "4", "5"}) Bench::BuildBusiness({.LocationId = town});
  State().CurrentCountryState()->SetCash(1e30);
  // The map is open before the lesson begins, so the lesson starts at step 2, on the map, and not
  // with the button that leads to it.
  Screens::Show("SingleCountryMapPopup", {.Key = "1"});
  played.game.RunFor(3);
  const FeatureTutorialManager& lesson = Begin("CountryUnlockTutorial");
  played.game.RunFor(1);
  EXPECT_EQ(StepOf(lesson), 2);
  EXPECT_TRUE(ShowsHand(lesson));
  // A tap on the island is swallowed while the lesson runs, whereas the widget for the next
  // country, which is being taught, opens its details.
  Tap("ResearchIsland/Button");
  EXPECT_FALSE(Screens::IsVisible("PopupSkillLabInfo"));
  Tap("NextCountryWidget/Button");
  EXPECT_TRUE(Screens::IsVisible("PopupCountryDetails"));
}

TEST_F(FeatureLessonsTest, OfLessonsThatNobodyNeedsOnlySomeReportTheirEnd) {
  const FakeServices services;
  // Both lessons are open again but needless: the dispensary stands at level 40, and the next line
  // has a skill point spent. The game must then mark them by itself, without showing them.
  State().Guidance->HasCompletedDispensaryTutorial = State().Guidance->HasCompletedSkillTutorial = false;
  State().Totals->TotalSkillPointsSpent = 1;
  played.game.RunFor(2);
  EXPECT_TRUE(State().Guidance->HasCompletedSkillTutorial);
  EXPECT_THAT(services.Calls, testing::Contains("tutorial_upgrade_dispensary"));
  // The skill lesson is marked silently, while the dispensary one reports. Only when the skill
  // lesson has really been showing and gives way, as below, is its end reported too.
  EXPECT_THAT(services.Calls, testing::Not(testing::Contains("skill_tree_tutorial_end")));
  Begin("SkillTreeTutorialManager").GiveWay();
  played.game.RunFor(2);
  EXPECT_THAT(services.Calls, testing::Contains("skill_tree_tutorial_end")) << "he has found out by himself";
}

TEST_F(FeatureLessonsTest, WhatTheHudTeachesIsReportedAsItBeginsAndNotOnlyWhenItIsHeeded) {
  FakeServices services;
  // No time passes between Begin and the check and nothing is tapped, so the step must have been
  // reported without the player heeding it. LastParameters holds the latest report, hence the
  // check inside the loop.
  for (const auto& [name, step] : {std::pair{"HUDAlertTutorialManager", "hud_alert"},
                                   {"GoalsTutorialManager", "goals"},
                                   {"SocialTutorialManager", "social"}}) {
    Begin(name).GiveWay();
    EXPECT_EQ(services.LastParameters["step_id"], FakeServices::Value(std::string(step)));
  }
}

TEST_F(FeatureLessonsTest, TheBoostForAVideoEndsALessonOnASlowRoom) {
  // Puts the room back to its defaults, since at level 40 it would not be slow and the lesson
  // would have nothing to teach.
  State().CurrentLocationState()->ProcessingRoom->LoadDefaults();
  const FeatureTutorialManager& lesson = Begin("ProcessingTutorialManager");
  played.game.RunFor(1);
  EXPECT_EQ(StepOf(lesson), 1);
  // Opening the boost counts as an answer to the lesson, so it ends as completed, unlike a lesson
  // that is merely given up.
  Screens::Show("PopupAdBoost");
  played.game.RunFor(1);
  EXPECT_EQ(StepOf(lesson), 0);
  EXPECT_TRUE(State().Guidance->HasCompletedProcessingTutorial);
}

TEST_F(FeatureLessonsTest, ALessonInAnotherRoomLeadsThereAlsoFromMovingTables) {
  State().CurrentLocationState()->Dispensary->LoadDefaults();
  Begin("DispensaryTutorialManager").ShowStep(2);
  // Replanting starts after the lesson has reached its step, so the lesson has to find its way out
  // of that mode before it can bring the button of the other room into view.
  ReplantingModeManager::Instance()->SetIsReplanting(true);
  played.game.RunFor(15);
  const auto& button = GameScene::Instance()->Dispensary->UpgradeButton;
  EXPECT_TRUE(Engine::View::Area().Contains(button->transform().WorldBounds().Center()));
}

TEST_F(FeatureLessonsTest, WhoeverIsBusyElsewhereIsLedBackToALessonOnlyOnceHeRests) {
  State().CurrentLocationState()->Dispensary->LoadDefaults();
  Begin("DispensaryTutorialManager").ShowStep(2);
  played.game.RunFor(5);
  const auto& button = GameScene::Instance()->Dispensary->UpgradeButton;
  // Reads the bounds and the view anew at each call, because the camera moves between the checks.
  const auto isSeen = [&] {
    return Engine::View::Area().Contains(button->transform().WorldBounds().Center());
  };
  EXPECT_TRUE(isSeen());
  played.LookAt(3000);
  const float camera = Engine::View::Center().X;
  // Ten taps, three seconds apart, keep the player busy, and the camera must not move at all in
  // that time. Afterwards ten seconds without a touch are enough for the lesson to fetch him back.
  for (int seconds = 0; seconds < 30; seconds += 3) {
    Engine::ScriptedFinger(played.platform, Engine::Application::Current()).Tap(Engine::View::Center());
    played.game.RunFor(3);
    EXPECT_EQ(Engine::View::Center().X, camera);
  }
  played.game.RunFor(10);
  EXPECT_TRUE(isSeen());
}

TEST_F(FeatureLessonsTest, NobodyIsToldToRaiseARoomThatHoldsNothingUpAnyMore) {
  GrowLocationState& town = *State().CurrentLocationState();
  town.ProcessingRoom->LoadDefaults();
  town.Dispensary->LoadDefaults();
  FeatureTutorialManager& lesson = Begin("ProcessingTutorialManager");
  lesson.ShowStep(2);
  played.game.RunFor(3);
  EXPECT_TRUE(ShowsHand(lesson));
  // Three levels lift the processing room far enough that it no longer holds up the dispensary.
  // The lesson then hides its hand and frees the gates without being concluded, so it can come
  // back.
  town.ProcessingRoom->AddLevels(3);
  played.game.RunFor(1);
  EXPECT_FALSE(ShowsHand(lesson));
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());

  FeatureTutorialManager& other = Begin("SkillTreeTutorialManager");
  // Six levels more for the dispensary make the processing room the slow one again. Its lesson has
  // cause to return but must wait, as the one on skills is showing; it comes back within a second
  // of that one's end.
  town.Dispensary->AddLevels(6);
  played.game.RunFor(1);
  EXPECT_TRUE(ShowsHand(other));
  EXPECT_FALSE(ShowsHand(lesson)) << "one at a time";
  other.Conclude();
  played.game.RunFor(1);
  EXPECT_TRUE(ShowsHand(lesson));
}

TEST_F(FeatureLessonsTest, AScreenHidesALessonOnlyForAsLongAsItIsOpen) {
  const FeatureTutorialManager& lesson = Begin("BottleneckTutorialManager");
  played.game.RunFor(1);
  EXPECT_TRUE(ShowsHand(lesson));
  Screens::Show("PopupSettings");
  // Half a minute is long enough to show that waiting behind a screen does not use the lesson up.
  played.game.RunFor(30);
  EXPECT_FALSE(ShowsHand(lesson));
  Screens::HideAll();
  played.game.RunFor(1);
  EXPECT_TRUE(ShowsHand(lesson));
}

TEST_F(FeatureLessonsTest, AWelcomeWaitsForALessonOnAScreenAndForNoneBelowOne) {
  FeatureTutorialManager& lesson = Begin("PostRenovateTutorialManager");
  Screens::Show("PopupSettings");
  // Two hours away. The lesson is hidden below the settings here, so it must not keep the income
  // of the absence from being shown.
  Bench::StayAway(played, 7200);
  EXPECT_TRUE(Screens::IsVisible("PopupIdleIncome"));
  Screens::HideAll();
  // Step 4 takes place on the screen with the details of the profit. This time the income has to
  // wait until that screen is closed, or it would cover what is being explained.
  lesson.ShowStep(4);
  played.game.RunFor(1);
  Bench::StayAway(played, 7200);
  played.game.RunFor(5);
  EXPECT_EQ(StepOf(lesson), 4);
  EXPECT_TRUE(Screens::IsVisible("PopupIdleDetails"));
  Screens::HideAll();
  played.game.RunFor(1);
  EXPECT_TRUE(Screens::IsVisible("PopupIdleIncome"));
}

TEST_F(FeatureLessonsTest, ALessonThatWaitsForAShiftToEndHoldsUpNoOther) {
  const FeatureTutorialManager& lesson = Begin("ManagerTutorialManager");
  played.game.RunFor(3);
  Tap("GrowRoomController/RoomManagerController/Button");
  Tap("PopupManagers/PopupManagerListItem#1/Assign");
  Screens::HideAll();
  played.game.RunFor(5);
  // With a manager assigned the lesson has nothing to show until his shift is over. It stays alive
  // but must leave the gates open meanwhile.
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
  // Raises the event by hand instead of playing a whole shift. The lesson listens for it and takes
  // up its last part, which ends with the tap on the list of managers.
  GameEvents::Trigger_ManagerDeactivated(State().CurrentLocationState()->Managers.front());
  played.game.RunFor(1);
  EXPECT_TRUE(ShowsHand(lesson));
  Tap("ManagerListButton/Button");
  EXPECT_EQ(StepOf(lesson), 0);
}

TEST_F(FeatureLessonsTest, NobodyIsToldToBeginAShiftWhereNothingGrows) {
  const FeatureTutorialManager& lesson = Begin("ManagerTutorialManager");
  played.game.RunFor(3);
  // The plots change after the lesson has begun, so this checks that it looks at them again on its
  // way and not just at the start.
  for (const auto& plot : State().CurrentLocationState()->Plots) plot->SetStrainKey("");
  Tap("GrowRoomController/RoomManagerController/Button");
  EXPECT_FALSE(ShowsHand(lesson));
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
}

TEST_F(FeatureLessonsTest, ALessonAboutTheTownIsLeftBehindByWhoeverGoesToAnEvent) {
  const FeatureTutorialManager& lesson = Begin("BottleneckTutorialManager");
  Bench::JoinEvent("eventGoldRush");
  Bench::Furnish(played, {.LocationId = "eventGoldRush", .Rooms = 1, .Level = 5});
  played.game.RunFor(6);
  // The lesson ends but is not marked as completed, so the town can still teach it later.
  EXPECT_EQ(StepOf(lesson), 0);
  EXPECT_FALSE(State().Guidance->HasCompletedBottleneckTutorial);
}

TEST_F(FeatureLessonsTest, ASignEndsTheLessonOnSigns) {
  const FeatureTutorialManager& lesson = Begin("HUDAlertTutorialManager");
  // The lesson shows its hand only once there is a sign to point at, and how long that takes is
  // left to the game.
  played.RunUntil([&] { return ShowsHand(lesson); });
  Tap("HUDAlertIcon#1/Button");
  EXPECT_EQ(StepOf(lesson), 0);
}

TEST_F(FeatureLessonsTest, WhoeverRaisesHisRoomsDuringTheLessonOnSignsReachesTheirButtons) {
  const FeatureTutorialManager& lesson = Begin("HUDAlertTutorialManager");
  played.RunUntil([&] { return ShowsHand(lesson); });
  played.game.RunFor(1);
  // The lesson on signs is still showing here. It must let the upgrade buttons of the rooms
  // through, unlike lessons that lock whatever they do not teach.
  Tap("DispensaryController/RoomUpgradeButton");
  EXPECT_TRUE(Screens::IsVisible("PopupDispensaryDetails"));
}

TEST_F(FeatureLessonsTest, WhoeverPlaysOnForAMinuteWithoutHeedingALessonIsKeptFromNothing) {
  const FeatureTutorialManager& lesson = Begin("LocationUnlockedTutorialManager");
  // Two minutes without a touch do not count as ignoring the lesson. The minute of taps that
  // follows does, and it frees the gates.
  played.game.RunFor(120);
  EXPECT_TRUE(ShowsHand(lesson)) << "he may have put the phone down";
  PlayOnForAMinute();
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
  Tap("HUDSettingsButton/Button");
  EXPECT_TRUE(Screens::IsVisible("PopupSettings"));
}

TEST_F(FeatureLessonsTest, TheDarknessAroundABoostsSignLeavesWithItsLesson) {
  State().Guidance->HasCompletedBoostTutorial = false;
  // Raises the limit on signs shown at once, so that the one for the boost finds room beside the
  // others.
  GameConfigData::CurrentData()->Settings.Defaults->MaxHUDAlerts = 9;
  const FeatureTutorialManager& lesson = *FeatureTutorialManager::Find("BoostTutorialManager");
  played.game.RunFor(50);
  // The lesson is not begun by hand here: its sign has to appear first, as it would for a player.
  // The tap on the settings at the end shows that nothing is left lying over the other buttons.
  played.RunUntil([&] { return StepOf(lesson) == 1; });
  PlayOnForAMinute();
  played.game.RunFor(5);
  EXPECT_EQ(StepOf(lesson), 0);
  Tap("HUDSettingsButton/Button");
  EXPECT_TRUE(Screens::IsVisible("PopupSettings"));
}

TEST_F(FeatureLessonsTest, TheSignOfALessonWaitsWhileAnotherOneIsGiven) {
  // Asks for the sign itself on the HUD, not whether the lesson is due; a lesson can be due while
  // its sign is held back.
  const auto hasSign = [] {
    return static_cast<bool>(HUDAlertController::Instance()->FindUIForAlert("BottleneckTutorialReady"));
  };
  State().Guidance->HasCompletedPostRenovateTutorial = State().Guidance->HasCompletedBottleneckTutorial =
      false;
  // The first minute of a visit is the player's own.
  played.game.RunFor(50);
  played.RunUntil(hasSign);
  FeatureTutorialManager& other = Begin("SkillTreeTutorialManager");
  played.game.RunFor(5);
  EXPECT_TRUE(ShowsHand(other));
  // The sign is taken down while the other lesson shows and put up again after it, so a tap on it
  // cannot start a second lesson on top of the first.
  EXPECT_FALSE(hasSign());
  other.Conclude();
  played.game.RunFor(5);
  EXPECT_TRUE(hasSign());
}

TEST_F(FeatureLessonsTest, ASignThatAScreenHasKeptWaitingBeginsNoSecondLesson) {
  State().Guidance->HasCompletedBoostTutorial = false;
  GameConfigData::CurrentData()->Settings.Defaults->MaxHUDAlerts = 9;
  played.game.RunFor(50);
  played.RunUntil([] { return LessonManager::IsCalled("BoostTutorialManager"); });
  // The screen opens between the call for the lesson and the appearance of its sign, so the sign
  // comes up while something covers it. Closing the screen would then start the lesson, had
  // another one not begun in the meantime.
  Screens::Show("PopupSettings");
  played.RunUntil([] { return HUDAlertController::Instance()->IsAlertTypeVisible("BoostTutorialReady"); });
  const FeatureTutorialManager& boost = *FeatureTutorialManager::Find("BoostTutorialManager");
  FeatureTutorialManager& other = Begin("SkillTreeTutorialManager");
  Screens::HideAll();
  played.game.RunFor(1);
  EXPECT_EQ(StepOf(boost), 0);
  other.Conclude();
  played.game.RunFor(5);
  // The lesson was put off, not dropped: it starts by itself within five seconds of the other
  // one's end.
  EXPECT_EQ(StepOf(boost), 1);
}

TEST_F(FeatureLessonsTest, NowAndThenAHandRemindsOfTheSignsForAMoment) {
  Engine::SceneObject& reminder =
      *Engine::FindNamed(TutorialRoot::Instance()->Object(), TutorialRoot::Reminder);
  const auto showsHand = [&] { return static_cast<bool>(Engine::FindNamed(reminder, "Tapping hand")); };
  played.RunUntil(
      [&] { return static_cast<bool>(HUDAlertController::Instance()->FindUIForAlert("FreeCrate")); });
  // Asks for the reminder directly instead of waiting for its turn. The hand is there after two
  // seconds and gone after six, and it locks nothing, as it is a hint and no lesson.
  Engine::FindOn<HUDAlertReminderManager>(reminder)->CheckToShow();
  played.game.RunFor(2);
  EXPECT_TRUE(showsHand());
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
  played.game.RunFor(4);
  EXPECT_FALSE(showsHand());

  Engine::FindOn<HUDAlertReminderManager>(reminder)->CheckToShow();
  played.game.RunFor(1);
  ASSERT_TRUE(showsHand());
  // Takes away the signs of all kinds, whichever the hand was pointing at. It has to leave with
  // them and must not point at an empty place.
  for (const HUDAlertKind& kind : HUDAlertKinds()) HUDAlertController::Instance()->ClearAlert(kind.Type);
  played.game.RunFor(1.5);
  EXPECT_FALSE(showsHand()) << "the signs have gone";
}

TEST_F(FeatureLessonsTest, EachEventHasAWelcome) {
  // Goes through the events as configured, so a new event without a welcome fails here. The
  // welcome needs both an entry among the lessons and a manager in the scene; the trace names the
  // event that lacks one.
  for (const auto& event : GameSettingsManager::Settings().Events) {
    SCOPED_TRACE(event->Key);
    EXPECT_TRUE(LessonCalled(event->Kind().Welcome).IsWelcome);
    EXPECT_TRUE(FeatureTutorialManager::Find(event->Kind().Welcome));
  }
}

TEST_F(FeatureLessonsTest, ALaterRoundOfAnEventHasItsWelcome) {
  const std::string fair = "eventFair-1";
  Bench::JoinEvent(fair);
  Bench::Furnish(played, {.LocationId = fair, .Rooms = 1, .Level = 5});
  const FeatureTutorialManager& lesson = Begin("Card Event Tutorial");
  played.game.RunFor(1);
  const auto speech = Engine::FindNamed(lesson.Object(), "Text");
  // The text is looked up under the plain name of the event: for "eventFair-1" it is the entry for
  // eventFair, without the number of the round.
  EXPECT_EQ(Engine::FindOn<Engine::Label>(*speech)->Text(), Language::Lookup("event-welcome-eventFair"));
}

TEST_F(FeatureLessonsTest, AnEventThatEndsDuringItsWelcomeTakesThatAlong) {
  const std::string fair = "eventFair";
  Bench::JoinEvent(fair);
  Bench::Furnish(played, {.LocationId = fair, .Rooms = 1, .Level = 5});
  const FeatureTutorialManager& lesson = Begin("Card Event Tutorial");
  // The first four steps are left by their own button. Step 5 wants a tap on the cash goal
  // instead, so the loop stops there.
  while (StepOf(lesson) < 5) {
    played.game.RunFor(1);
    Tap("Card Event Tutorial/Go on");
  }
  Tap("EventCashGoalProgressHUD/Button");
  EXPECT_EQ(StepOf(lesson), 6);
  Bench::EndEvent(fair);
  // The game first has to take the player out of the ended event. The ten seconds after that give
  // a forgotten step the chance to open the store, which must not happen.
  played.RunUntil([] { return !EventQueries::IsCurrentLocationEvent(); });
  played.game.RunFor(10);
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
  EXPECT_FALSE(Screens::IsVisible("PopupEventStore")) << "the next step would open it";
  EXPECT_FALSE(State().Guidance->HasCompletedEventTutorial);
}

TEST_F(FeatureLessonsTest, WhoeverLooksThroughTheStoreForLongIsNotThrownOutByTheWelcomeOfAnEvent) {
  Bench::JoinEvent("eventFair");
  Bench::Furnish(played, {.LocationId = "eventFair", .Rooms = 1, .Level = 5});
  FeatureTutorialManager& lesson = Begin("Card Event Tutorial");
  lesson.ShowStep(7);
  played.RunUntil([&] { return ShowsHand(lesson); });
  // Taps five units inside the left edge of the view, beside the contents of the store, so that he
  // is active without buying or closing anything.
  PlayOnForAMinute({Engine::View::Area().Min.X + 5, Engine::View::Center().Y});
  played.game.RunFor(5);
  EXPECT_TRUE(Screens::IsVisible("PopupEventStore"));
  Screens::HideAll();
  played.game.RunFor(5);
  // Closing the store counts as the end of the welcome, and that is noted on this event's own
  // state.
  EXPECT_TRUE(EventQueries::FindEventState("eventFair")->HasSeenTutorial) << "or he would be welcomed again";
}

TEST_F(FeatureLessonsTest, WhoKnowsEventsMaySkipAllThatIsTaughtThere) {
  const std::string perfume = "eventPerfume";
  const EventState& event = Bench::JoinEvent(perfume);
  Bench::Furnish(played, {.LocationId = perfume, .Rooms = 1, .Level = 5});
  for (const bool hasBeenThere : {false, true}) {
    State().Guidance->HasCompletedConcentrateTutorial = hasBeenThere;
    const FeatureTutorialManager& lesson = Begin("Event Concentrate Tutorial");
    played.game.RunFor(1);
    // The button to skip is offered only to someone who has completed the lesson on concentrates
    // before.
    EXPECT_EQ(static_cast<bool>(Engine::FindNamed(lesson.Object(), "Skip")), hasBeenThere);
    Screens::Show("PopupSettings");
    // No time passes after Show, so the button has to vanish at once and not with the next frames.
    EXPECT_FALSE(Engine::FindNamed(lesson.Object(), "Skip")) << "it would lie over the screen";
    Screens::HideAll();
  }
  Tap("Event Concentrate Tutorial/Skip/Button");
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
  // Skipping marks more than the lesson on show: the one about the second room is noted as seen
  // too. The reference points into the saved state, so it shows what the tap has changed.
  EXPECT_TRUE(event.HasSeenTutorial && event.ConcentrateSecondRoomTutorialSeen);
}

TEST_F(FeatureLessonsTest, APowerStationThatIsLeftDuringItsLessonHasAllItsButtons) {
  for (const char* country : {"1", "2", "3", "4", "5", "6", "7"}) {
    // All seven countries are unlocked and rich, so neither a locked map nor a lack of cash can
    // stop the upgrade below.
    const auto payer = State().FindOrCreateCountryState(country);
    payer->IsUnlocked = true;
    payer->SetCash(1e60);
  }
  const auto openMap = [this] {
    Screens::Show("SingleCountryMapPopup", {.Key = "7"});
    played.game.RunFor(3);
  };
  const auto hasMilestones = [] {
    return static_cast<bool>(Engine::FindByPath(Engine::World::Current().Root(), "PowerStationPopup/All"));
  };
  // Leaves the lesson at two points: with 0 cubes bought at step 3, with 1 at step 4. Both times
  // the station and the map must have all their buttons back afterwards.
  for (const int cubes : {0, 1}) {
    openMap();
    const FeatureTutorialManager& lesson = Begin("PowerStationTutorial");
    played.game.RunFor(1);
    Tap("PowerStationTutorial/Go on");
    Tap("MapPowerStationWidget/Button");
    for (int cube = 0; cube < cubes; cube++) Tap("PowerStationPopup/UPGRADE");
    EXPECT_EQ(StepOf(lesson), 3 + cubes);
    EXPECT_FALSE(hasMilestones());
    Screens::HideAll();
    played.game.RunFor(5);
    EXPECT_EQ(StepOf(lesson), 0);
    openMap();
    EXPECT_TRUE(Engine::FindByPath(Engine::World::Current().Root(), "SingleCountryMapPopup/ResearchIsland"));
    Tap("MapPowerStationWidget/Button");
    EXPECT_TRUE(hasMilestones());
    Screens::HideAll();
  }
}

TEST_F(FeatureLessonsTest, ARenovationLeadsOnToWhatFollowsItAsSoonAsSomethingIsEarnedAgain) {
  const FeatureTutorialManager& next = *FeatureTutorialManager::Find("PostRenovateTutorialManager");
  State().Guidance->HasCompletedPostRenovateTutorial = false;
  Begin("RenovateTutorialManager");
  played.game.RunFor(1);
  Tap("RenovateTutorialManager/Go on");
  Tap("HUDController/LocationInfoComponent/Button");
  Tap("PopupPrestige/Renovate");
  played.game.RunFor(30);
  Screens::HideAll();
  played.game.RunFor(30);
  // A minute after the renovation nothing has been earned yet, so the next lesson still holds
  // back. The rebuilt business gives it something to talk about, and it starts without being
  // called by the test.
  EXPECT_EQ(StepOf(next), 0);
  Bench::BuildBusiness({.Rooms = 1, .Level = 5}).PrestigeCount = 1;
  played.game.RunFor(5);
  EXPECT_EQ(StepOf(next), 1);
}

TEST_F(FeatureLessonsTest, ARenovationIsExplainedOnlyWhileItIsNews) {
  const Lesson& lesson = LessonCalled("PostRenovateTutorialManager");
  State().CurrentLocationState()->PrestigeCount = 1;
  // Zero hours ago the renovation is news and the lesson is not known yet; nine hours, or 32400
  // seconds, later it is. PrestigeCount is set so that only the time makes the difference.
  for (const int hours : {0, 9}) {
    State().Totals->LastRenovationTime = TimeManager::Time() - 3600 * hours;
    EXPECT_EQ(lesson.IsKnown(), hours > 0);
  }
}

TEST_F(FeatureLessonsTest, TheProfitThatClosesWhileItIsExplainedIsAsUsualTheNextTime) {
  const FeatureTutorialManager& lesson = Begin("PostRenovateTutorialManager");
  for (int step = 1; step < 5; step++) {
    played.game.RunFor(1);
    EXPECT_EQ(StepOf(lesson), step);
    Tap("PostRenovateTutorialManager/Go on");
  }
  // During the lesson the screen leaves its advice out. That must hold for this one showing only,
  // so the screen opened later from the HUD has it again.
  EXPECT_FALSE(Engine::FindByPath(Engine::World::Current().Root(), "PopupIdleDetails/Advice"));
  Screens::HideAll();
  played.game.RunFor(4);
  EXPECT_EQ(StepOf(lesson), 0);
  Tap("HUDController/Rate/Button");
  EXPECT_TRUE(Engine::FindByPath(Engine::World::Current().Root(), "PopupIdleDetails/Advice"));
}

TEST_F(FeatureLessonsTest, TheFirstEventBeginsOnceHoweverOftenItsLessonShows) {
  const FakeServices services;
  Bench::BuildBusiness({.LocationId = "2", .Rooms = 1});
  const FeatureTutorialManager& lesson = Begin("StarterEventManager");
  // The reference stays on the saved event, so the start read here can be compared after the
  // lesson has been shown a second time. The event has started as soon as Begin returns.
  const auto& event = *State().Challenges->FindEventState("eventLemonade");
  const std::int64_t start = event.StartedTimestamp;
  EXPECT_GT(start, 0);
  played.game.RunFor(3);
  Begin("StarterEventManager");
  EXPECT_EQ(event.StartedTimestamp, start);
  Tap("EventActiveHUD/Button");
  played.RunUntil([] { return State().CurrentLocationId == "eventLemonade"; });
  played.game.RunFor(1);
  EXPECT_EQ(StepOf(lesson), 0);
  EXPECT_THAT(services.Calls, testing::Contains("starter_event_end"));
}

}  // namespace
}  // namespace Tovra
