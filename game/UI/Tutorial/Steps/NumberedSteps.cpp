/*
 * Short steps that each add one rule to a base step. They show their parts only while the camera
 * rests, top up a stock before it is needed, or wait for a table's level or for a prompt to go
 * away. The stocks belong to the current location's rooms and are raised after the base has
 * started.
 */
#include "game/UI/Tutorial/Steps/NumberedSteps.h"

#include <algorithm>

#include "engine/Scene/Registrations.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<TutorialStep2, TutorialStep6, TutorialStep7, TutorialStep8,
                                     TutorialStep13, TutorialStep15>
    RegisteredTutorialStep2;

constexpr double LeastStock = 200;
constexpr int LevelToReach = 10;

// Only ever raises: 50 becomes 200, while 350 stays. Starting a step twice therefore adds nothing
// more.
void FillUp(double& stock) { stock = std::max(stock, LeastStock); }

}  // namespace

void TutorialStep2::OnStepStart() {
  TutorialStepController::OnStepStart();
  // Hidden from the start, so nothing flashes up before Step has asked about the camera.
  Show(false);
}

void TutorialStep2::Step() {
  Show(!IsScrollingCamera());
  TutorialStepController::Step();
}

void TutorialStep2::Fields(Engine::FieldList& f) {
  TutorialStepController::Fields(f);
  f("GrowRoomComponents", GrowRoomComponents, Engine::FieldOption::MayBeAbsent);
  f("HandRoot", HandRoot, Engine::FieldOption::MayBeAbsent);
}

void TutorialStep2::Show(bool isVisible) {
  OptionalParts::SetActive(GrowRoomComponents, isVisible);
  OptionalParts::SetActive(HandRoot, isVisible);
}

void TutorialStep6::OnStepStart() {
  TutorialStepStartBottlingMachine::OnStepStart();
  FillUp(locationState()->ProcessingRoom->Balance);
}

void TutorialStep7::OnStepStart() {
  TutorialStepServeFirstCustomer::OnStepStart();
  FillUp(locationState()->Dispensary->Balance);
}

void TutorialStep8::Step() {
  TutorialStepController::Step();
  // A table that is already beyond the level passes at once.
  if (GameScene::Instance()->FindPlot(1)->plotState()->Level >= LevelToReach) NextTutorialStep();
}

void TutorialStep15::Step() {
  // Asks whether the prompt is visible, not whether it is on top, so another screen over it does
  // not end the step.
  if (!Screens::IsVisible("PopupPnPrompt")) NextTutorialStep();
}

}  // namespace Tovra
