/*
 * Holds the tutorial at a room until the player has opened it: Step asks the subclass's IsOpen on
 * each pass and moves on once it answers yes, so a room that was opened earlier passes at the
 * first check.
 */
#include "game/UI/Tutorial/Steps/OpeningSteps.h"

#include "engine/Scene/Registrations.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<TutorialStepOpenGrowRoom, TutorialStepOpenBottlingRoom,
                                     TutorialStepOpenDispensary>
    RegisteredTutorialStepOpenGrowRoom;

}  // namespace

void TutorialStepOpenRoom::Step() {
  TutorialStepController::Step();
  if (IsOpen()) NextTutorialStep();
}

bool TutorialStepOpenGrowRoom::IsOpen() const {
  // A row that is not found counts as closed, so the step goes on waiting instead of passing.
  const auto row = GameScene::Instance()->GrowRoom->FindPlotGroupByRoomNumber(1);
  return row && row->State()->HasTappedToOpenRoom();
}

bool TutorialStepOpenBottlingRoom::IsOpen() const {
  return locationState()->ProcessingRoom->HasTappedToOpenRoom();
}

bool TutorialStepOpenDispensary::IsOpen() const { return locationState()->Dispensary->HasTappedToOpenRoom(); }

}  // namespace Tovra
