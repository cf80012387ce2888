#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Application/Application.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Scene/Search.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Input/TouchController.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Aids/TutorialPointController.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

struct FirstDayTest : testing::Test {
  ~FirstDayTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *GameStateManager::State(); }
  void StartAt(int step) {
    State().TutorialStepNumber = step;
    played.Restart(1);
    played.game.RunFor(1);
  }

  CapturedLog log{Engine::Log::Level::Warning};
  const TutorialGates::FirstLesson lesson;
  Bench::PlayedGame played;
};

TEST_F(FirstDayTest, AStepThatDoesNotExistLocksNothing) {
  StartAt(99);
  EXPECT_TRUE(State().HasCompletedTutorial);
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
}

TEST_F(FirstDayTest, ClosingTheMapLeadsOnToo) {
  played.RunUntil([] { return Screens::IsVisible("SingleCountryMapPopup"); });
  Screens::HideAll();
  played.game.RunFor(1);
  EXPECT_EQ(State().TutorialStepNumber, 2);
}

TEST_F(FirstDayTest, LeavingTheGarageEndsItAndGivesTheCameraBack) {
  StartAt(8);
  const DraggableCamera& camera = *TouchController::Instance()->draggableCamera;
  EXPECT_TRUE(TutorialGates::IsAnyTutorialActive());
  EXPECT_TRUE(camera.IsHeld());
  played.TravelTo("1");
  EXPECT_FALSE(TutorialGates::IsAnyTutorialActive());
  EXPECT_FALSE(camera.IsHeld());
}

TEST_F(FirstDayTest, TheHandLeadsOutOfTheGarage) {
  State().HasCompletedTutorial = true;
  State().CurrentCountryState()->SetCash(5000);
  Bench::BuildBusiness({.LocationId = "Tutorial", .Rooms = 1, .Level = 20});
  StartAt(17);
  played.game.RunFor(10);
  const auto hand = Engine::FindNamed(TutorialPointController::Instance()->Object(), "Tapping hand");
  ASSERT_TRUE(hand);
  Engine::ScriptedFinger(played.platform, Engine::Application::Current()).Tap(*hand);
  played.game.RunFor(1);
  EXPECT_TRUE(Screens::IsVisible("PopupPrestige"));
}

}  // namespace
}  // namespace Tovra
