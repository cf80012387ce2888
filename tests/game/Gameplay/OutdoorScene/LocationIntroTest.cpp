/*
 * Checks when the camera tour of a newly visited town starts, ends and stays away. Travelling to a
 * town for the first time begins it, and a tap, an opened screen or another journey ends it early.
 * The tests steer by TravelTo and Run and read the result from IsRunning and the camera's
 * position.
 */
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/OutdoorScene/LocationIntro.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/TownsTest.h"

namespace Tovra {
namespace {

class LocationIntroTest : public TownsTest {
 protected:
  // Looked up at each call, as is the camera below, so no test keeps a reference across a journey.
  static LocationIntro& Intro() { return *LocationIntro::Instance(); }
  static float CameraX() {
    return Engine::FindBelow<DraggableCamera>(Engine::World::Current().Root())->transform().Position().X;
  }
};

TEST_F(LocationIntroTest, ATownIsIntroducedOnceAndTheCameraEndsAtItsTables) {
  played.TravelTo("3");
  ASSERT_TRUE(Intro().IsRunning());
  EXPECT_LT(CameraX(), 0);
  Run(6);
  EXPECT_FALSE(Intro().IsRunning());
  const float atTheTables = CameraX();
  EXPECT_GT(atTheTables, 1000);

  played.TravelTo("1");
  Run(1);
  EXPECT_FALSE(Intro().IsRunning());
  played.TravelTo("3");
  Run(0.1);
  EXPECT_FALSE(Intro().IsRunning());

  // A tap has had enough, and the next one reaches the floor.
  played.TravelTo("4");
  finger.Tap({});
  Run(1.5);
  EXPECT_FALSE(Intro().IsRunning());
  // Cutting the tour short still brings the camera to the same place as watching it to the end.
  EXPECT_FLOAT_EQ(CameraX(), atTheTables);
}

TEST_F(LocationIntroTest, ItWaitsForACelebrationAndGivesWayToAScreenAndToATravel) {
  played.TravelTo("3");
  Screens::Show("PopupQuitGame");
  Run(1);
  EXPECT_FALSE(Intro().IsRunning());
  Screens::HideAll();
  // A tour that a screen has ended does not resume when the screen closes.
  Run(1);
  EXPECT_FALSE(Intro().IsRunning());

  played.TravelTo("4");
  played.TravelTo("1");
  Run(1);
  EXPECT_FALSE(Intro().IsRunning());

  // Here the screen opens before any time has passed, so the tour has not begun and waits instead
  // of being dropped; it starts soon after the screen closes.
  Intro().Introduce("3");
  Screens::Show("PopupQuitGame");
  Run(1);
  EXPECT_FALSE(Intro().IsRunning());
  Screens::HideAll();
  Run(0.1);
  EXPECT_TRUE(Intro().IsRunning());
}

}  // namespace
}  // namespace Tovra
