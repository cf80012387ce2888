/*
 * Plays the numbered steps of the first tutorial, mostly by restarting the game at a chosen step.
 * The tests check that a step leads on, points at something reachable, and gives back the camera
 * and the gates when it is left. State is prepared before the restart and scene objects are looked
 * up after it, since the restart rebuilds what is on screen. Warnings in the log fail a test as
 * well.
 */
#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Application/Application.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Search.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/GameScene.h"
#include "game/Input/TouchController.h"
#include "game/Managers/GameStateManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Hud/HUDButtons.h"
#include "game/UI/Hud/HUDController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Aids/TutorialPointController.h"
#include "game/UI/Tutorial/TutorialManager.h"
#include "game/UI/Tutorial/TutorialRoot.h"
#include "game/UI/Tutorial/TutorialStepController.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

// The order of the members matters. The log comes first, so it also hears what is logged while the
// game is being built, and the first lesson is set up before the game starts.
struct FirstDayTest : testing::Test {
  // Runs before the members are destroyed, so it judges what was logged up to the end of the test
  // and not what their teardown may add.
  ~FirstDayTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *GameStateManager::State(); }
  // Writes the step into the saved guidance and restarts, so the tutorial takes it up as it would
  // for a player who comes back. Cash and businesses have to be set before the call if the step
  // depends on them at its start.
  void StartAt(int step) {
    State().Guidance->TutorialStepNumber = step;
    played.Restart(1);
    played.game.RunFor(1);
  }

  CapturedLog log{Engine::Log::Level::Warning};
  const TutorialGates::FirstLesson lesson;
  Bench::PlayedGame played;
  const Engine::Lifetime lifetime;
};

TEST_F(FirstDayTest, AStepThatDoesNotExistLocksNothing) {
  // A saved number beyond the last step must count as a finished tutorial, or the player would be
  // locked in with no step to lead him out.
  StartAt(99);
  EXPECT_TRUE(State().Guidance->HasCompletedTutorial);
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
}

TEST_F(FirstDayTest, ItsStepsAreCalledWhatTheRulesCallThem) {
  const auto tutorial = Engine::FindBelow<TutorialManager>(TutorialRoot::Instance()->Object());
  using TutorialGates::LessonStep;
  // End stands one past the last step. The loop then wants each step's object to be called by its
  // number, an underscore and the name of its enum value, so a step that is added, moved or
  // renamed has to change in both places.
  EXPECT_EQ(tutorial->TotalTutorialSteps() + 1, static_cast<int>(LessonStep::End));
  for (int number = 1; number <= tutorial->TotalTutorialSteps(); number++) {
    EXPECT_EQ(tutorial->StepControllerByNumber(number)->Object().Name(),
              std::to_string(number) + '_' + std::string(Engine::EnumName(static_cast<LessonStep>(number))));
  }
}

TEST_F(FirstDayTest, TheFirstMapShowsTheTownAloneAndLeavesOtherScreensTheirTouches) {
  Engine::SceneObject& steps = TutorialRoot::Instance()->Object();
  played.RunUntil([&] { return static_cast<bool>(Engine::FindNamed(steps, "Go")); });
  Engine::SceneObject& root = Engine::World::Current().Root();
  // These are looked for in the whole scene, not just below the tutorial: the first map must not
  // contain them at all.
  for (const char* name : {"Golden chicken", "Boost", "Research", "Trophies"})
    EXPECT_FALSE(Engine::FindNamed(root, name)) << name;
  Screens::Show("PopupQuitGame");
  played.game.RunFor(0.5);
  // The map's own pointer has to go when another screen opens on top, or it would take that
  // screen's touches.
  EXPECT_FALSE(Engine::FindNamed(steps, "Go"));
}

TEST_F(FirstDayTest, ClosingTheMapLeadsOnToo) {
  played.RunUntil([] { return Screens::IsVisible("SingleCountryMapPopup"); });
  Screens::HideAll();
  played.game.RunFor(1);
  // Closing the map counts as having dealt with step 1, so nobody is stuck by declining it.
  EXPECT_EQ(State().Guidance->TutorialStepNumber, 2);
}

TEST_F(FirstDayTest, WhoScrollsPastHisFirstStrainIsLedBackToIt) {
  StartAt(3);
  Screens::Show("PopupPickStrainForPlot", {.PlotIndex = 1});
  played.game.RunFor(1);
  Engine::SceneObject& picker = *Engine::FindNamed(Engine::World::Current().Root(), "PopupPickStrainForPlot");
  const Engine::ScrollView& list = *Engine::FindBelow<Engine::ScrollView>(picker);
  const Engine::Vector2 middle = list.transform().WorldPosition();
  Engine::ScriptedFinger finger(played.platform, Engine::Application::Current());
  finger.Press(middle);
  finger.MoveTo(middle + Engine::Vector2{0, 300}, 5);
  finger.Release();
  played.game.RunFor(1);
  // A position of 1 is the top of the list. The drag must really have moved it away first;
  // otherwise the return to exactly 1 further down would prove nothing.
  EXPECT_LT(list.NormalizedPosition().Y, 1);
  played.game.RunFor(5);
  EXPECT_EQ(list.NormalizedPosition().Y, 1);
}

TEST_F(FirstDayTest, LeavingTheGarageEndsItAndGivesTheCameraBack) {
  StartAt(8);
  const DraggableCamera& camera = *TouchController::Instance()->draggableCamera;
  EXPECT_TRUE(TutorialGates::IsAnyTutorialActive());
  // The step holds the camera on its target. Travelling away has to release that hold together
  // with the gates, or the player could not look around in town.
  EXPECT_TRUE(camera.IsHeld());
  played.TravelTo("1");
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
  EXPECT_FALSE(camera.IsHeld());
}

TEST_F(FirstDayTest, AWindowThatWasVeryWideHidesNoStepsTarget) {
  StartAt(10);
  played.game.RunFor(5);
  const Engine::Transform& camera = TouchController::Instance()->draggableCamera->transform();
  const float place = camera.Position().X;
  const Engine::PixelSize size = played.platform.ScreenSize();
  played.platform.SetScreenSize({size.Height * 5, size.Height});
  played.game.RunFor(5);
  // At five times its height in width the window makes the camera move by more than 100. The step
  // has to bring it back to within 1 of the old place once the size is normal again.
  EXPECT_GT(camera.Position().X, place + 100);
  played.platform.SetScreenSize(size);
  played.game.RunFor(5);
  EXPECT_NEAR(camera.Position().X, place, 1);
}

TEST_F(FirstDayTest, OneHandAtATimeShowsTheWay) {
  // Offers several things to point at: two empty tables, a processing room that is not automated,
  // and cash for purchases. Only the hand of the step itself may show.
  GrowLocationState& garage =
      Bench::BuildBusiness({.LocationId = "Tutorial", .Rooms = 1, .Level = 1, .EmptyTables = 2});
  garage.ProcessingRoom->SetIsAutomated(false);
  // Enough for the table's milestone and for more staff.
  State().CurrentCountryState()->SetCash(5000);
  StartAt(12);
  played.game.RunFor(15);
  // If the step had moved on, the two checks below would speak about another one, so the test
  // stops here.
  ASSERT_EQ(State().Guidance->TutorialStepNumber, 12);
  EXPECT_TRUE(Engine::FindNamed(
      Engine::FindBelow<TutorialManager>(TutorialRoot::Instance()->Object())->Object(), "Tapping hand"));
  EXPECT_FALSE(TutorialPointController::Instance()->IsShowing());
}

TEST_F(FirstDayTest, WhoeverLeavesTheStoreWithoutHisCrateReachesTheButtonsOfHisTables) {
  Bench::BuildBusiness({.LocationId = "Tutorial", .Rooms = 1, .Level = 5});
  State().CurrentCountryState()->SetCash(1000);
  StartAt(14);
  played.game.RunFor(2);
  // Leaves the store without taking the crate. The upgrade button must work nevertheless, which
  // the level of the first plot shows.
  Screens::HideAll();
  played.game.RunFor(2);
  const auto button = Engine::FindByPath(Engine::World::Current().Root(), "PlotUpgradeButton");
  ASSERT_TRUE(button);
  played.LookAt(button->transform().WorldPosition().X);
  const int level = State().CurrentLocationState()->Plots.front()->Level;
  Engine::ScriptedFinger(played.platform, Engine::Application::Current()).Tap(*button);
  played.game.RunFor(1);
  EXPECT_GT(State().CurrentLocationState()->Plots.front()->Level, level);
}

TEST_F(FirstDayTest, AGameThatIsRestoredInTheMiddleOfAFrameBeginsAfterIt) {
  StartAt(8);
  const std::string saved = GameStateSaveManager::Instance()->Save();
  // Loads the saved game from inside an event handler, while the frame is still being run. The
  // back button below sets the handler off.
  Engine::Application::Current().OnAppEvent.Subscribe(lifetime, [&](Engine::AppEvent) {
    GameStateSaveManager::Instance()->LoadGameState(SavedGame::Parse(saved), "");
  });
  played.platform.Events().PressBack();
  played.game.RunFrame();
  // The load is over when the preloader has gone and the game scene stands again; before that the
  // step number would say nothing about the restored game.
  played.RunUntil([] { return !PreloaderScene::Instance() && GameScene::Instance(); });
  EXPECT_EQ(State().Guidance->TutorialStepNumber, 8);
}

TEST_F(FirstDayTest, TheHandLeadsOutOfTheGarage) {
  State().Guidance->HasCompletedTutorial = true;
  State().CurrentCountryState()->SetCash(5000);
  Bench::BuildBusiness({.LocationId = "Tutorial", .Rooms = 1, .Level = 20});
  StartAt(17);
  played.game.RunFor(10);
  const auto hand = Engine::FindNamed(TutorialPointController::Instance()->Object(), "Tapping hand");
  ASSERT_TRUE(hand);
  const auto sign = Engine::FindBelow<TopLocationInfo>(HUDController::Instance()->Object());
  EXPECT_FALSE(sign->BadgeRoot->IsActive()) << "a tap there opens nothing";
  // Taps the hand itself and not a known button, so this checks that it points at a place where a
  // tap really opens the way out.
  Engine::ScriptedFinger(played.platform, Engine::Application::Current()).Tap(*hand);
  played.game.RunFor(1);
  EXPECT_TRUE(Screens::IsVisible("PopupPrestige"));
}

}  // namespace
}  // namespace Tovra
