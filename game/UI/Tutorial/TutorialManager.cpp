/*
 * Runs the tutorial as a numbered row of steps whose current number is kept in the saved guidance.
 * Begin waits for the floor and re-enters the saved step. From then on AdvanceTutorial makes each
 * change: it raises the number, shows the matching step object, lets the former step exit and the
 * next one start, then tells the game and saves. Past the last number FinishTutorial marks the end
 * and switches this object off.
 */
#include "game/UI/Tutorial/TutorialManager.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Hud/HUDController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Aids/TutorialCharacterMessage.h"
#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialManager> RegisteredTutorialManager;

bool IsFloorReady() {
  const auto scene = GameScene::Instance();
  // Steps such as the one for the basket use the first plot without checking for it, so none may
  // start before it exists. A reward that cannot be given yet also holds the beginning back.
  return scene && scene->FindPlot(1) &&
         Presentation::Current().MayGivePendingReward() == Presentation::Leave::Now;
}

}  // namespace

bool TutorialManager::SkipsMap() {
  // Either one is enough to leave the map out.
  return defaultSettings().MapTutorialRemoveFull || TestGroupManager::IsInGroup("map_tutorial");
}

void TutorialManager::FinishTutorial() {
  gameState()->Guidance->HasCompletedTutorial = true;
  Object().SetActive(false);
  AdjustController::TrackCustomEvent("tutorial_end");
}

void TutorialManager::AdvanceTutorial() {
  IsTutorialStepActive = false;
  // Raised before the hooks run, so both OnStepExit and OnStepStart already see the new number.
  // The copy keeps the lines below on this step even if a hook moves the saved number on.
  const int number = ++gameState()->Guidance->TutorialStepNumber;
  // The underscore ends the number: "1_" matches step 1 only, whereas "1" would also match "10_"
  // and "11_".
  number > TotalTutorialSteps() ? FinishTutorial() : StepToggle->ShowStartsWith(std::to_string(number) + '_');
  if (const auto former = StepControllerByNumber(number - 1)) former->OnStepExit();
  if (const auto step = StepControllerByNumber(number)) step->OnStepStart();

  GameEvents::Trigger_OnTutorialStepAdvance();
  if (HUDController::Instance()) HUDController::Instance()->RefreshTutorialElementVisibility();
  // Whoever is interrupted goes on here.
  SaveRequests::SaveLocally();
  if (gameState()->Guidance->HasCompletedTutorial) {
    // Started on the speaker because FinishTutorial has just switched off this object, which can
    // no longer be relied on to run it.
    if (const auto grandma = TutorialCharacterMessage::Instance()) grandma->StartRoutine(TellOfNextAim());
    return;
  }
  if (!GameScene::Instance()) return;
  if (const auto row = GameScene::Instance()->GrowRoom->FindPlotGroupByRoomNumber(1)) {
    for (const auto& table : row->PlotComponents) table->Refresh();
  }
}

void TutorialManager::Created() {
  Service<TutorialManager>::Register(*this);
  // The flag belongs to the class and outlives the object, so one set in an earlier scene would
  // still hold here.
  IsTutorialStepActive = false;
  BaseTutorialManager::Created();
}

void TutorialManager::Started() {
  if (TutorialGates::HasCompletedTutorial()) return;
  GameEvents::OnLocationChanged.Subscribe(*this, &TutorialManager::EndWithLocation);
  StartRoutine(Begin());
}

void TutorialManager::Fields(Engine::FieldList& f) {
  BaseTutorialManager::Fields(f);
  f("cameraScrollSpeed", CameraScrollSpeed);
}

Engine::Routine<> TutorialManager::Begin() {
  co_await Engine::Until(&IsFloorReady);
  int& number = gameState()->Guidance->TutorialStepNumber;
  // One of a longer list would otherwise keep all that waits for the end locked.
  if (number > TotalTutorialSteps()) {
    FinishTutorial();
    co_return;
  }
  Quelmar::QuelmarTransformExtensions::SetChildrenActive(&Object(), true);
  // AdvanceTutorial raises the number again: a saved 5 becomes 4 and then 5, so the interrupted
  // step starts over. A new game at 0 is left as it is and begins with 1.
  if (number > 0) number--;
  AdvanceTutorial();
}

Engine::Routine<> TutorialManager::TellOfNextAim() {
  constexpr Language::Text Aim{"tutorial-aim", "Fill three tables, dear, and we move on up!"};
  constexpr float SecondsToRead = 6;
  // The last step may end with a screen still open, which would cover her words while their 6
  // seconds run out.
  co_await Engine::Until([] { return !Screens::IsAnyVisible(); });
  TutorialCharacterMessage::Instance()->Show(Aim, SecondsToRead);
}

// Whoever has left the first location is past the beginning, however many steps he has seen.
void TutorialManager::EndWithLocation() {
  if (!gameState()->Guidance->HasCompletedTutorial || !IsShowing()) return;
  const auto step = ActiveTutorialStepController();
  FinishTutorial();
  if (step) step->OnStepExit();
}

}  // namespace Tovra
