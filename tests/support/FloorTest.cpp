/*
 * Boots the whole game, brings it to a floor with planted tables, and then moves the camera and
 * taps objects as a player would. Cash and strain levels are written straight into the state,
 * while travel and touches go through the game itself. Those take effect over time, so the helpers
 * run frames after them.
 */
#include "tests/support/FloorTest.h"

#include "engine/Drawing/Camera.h"
#include "engine/Scene/World.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/UI/Popup/Screens.h"

using namespace Engine;
using namespace Tovra;

FloorTest::FloorTest() {
  Boot();
  RunFor(1);
}

GameState& FloorTest::State() { return *GameStateManager::State(); }

void FloorTest::SetCash(double cash) {
  Country().SetCash(cash);
  GameEvents::Trigger_CashChanged();
}

void FloorTest::OpenFirstLocation(int tables) {
  for (const auto& strain : StrainStateQuery::AllMainGameStrainSettings())
    State().FindOrCreateStrainState(strain->Key)->Level = 1;
  // Nobody has to be introduced to it.
  State().FindOrCreateLocationState("1")->LastVisitTs = 1;
  TravelManager::Instance()->TravelTo("1", false);
  RunUntil([] { return State().CurrentLocationId == "1" && !TravelManager::Instance()->IsTraveling(); });
  // The camera rides to the empty tables.
  RunFor(3);
  Screens::HideAll();
  SetCash(1e9);
  // Tables count from 1. The list of unlocked strains must not be empty here, which is why the
  // strains got their level first.
  for (int index = 1; index <= tables; index++)
    Table(index).AssignStrain(*StrainStateQuery::UnlockedStrainsWithSeeds().front()->strainSetting());
  RunFrames(2);
}

void FloorTest::LookAt(const SceneObject& object) {
  // Only X follows the object; Y goes to 0 before the camera is held to its bounds.
  GameScene::Instance()->camera->transform().SetPosition({object.transform().WorldPosition().X, 0});
  FindBelow<DraggableCamera>(World::Current().Root())->ConstrainToBounds(true);
  RunFrames(3);
}

void FloorTest::Tap(const SceneObject& object) {
  LookAt(object);
  // A failed assertion leaves only this function: no tap is made, but the calling test goes on.
  ASSERT_TRUE(object.IsActiveInTree()) << object.Path();
  finger.Tap(object);
  RunFrames(2);
}
