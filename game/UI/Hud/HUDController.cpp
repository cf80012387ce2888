/*
 * Moves the HUD's canvases between a default sort key and one at popup height, and switches three
 * lists of elements on or off by tutorial progress. A popup change reaches OnPopupStateChanged,
 * which asks the topmost popup about each group in turn and hands the answer to Place. The same
 * event and a change of location also mark _elementChanges, which LateStep reads before it reruns
 * the element rules. The two paths share no state, so sorting can change without touching
 * visibility and the other way round.
 */
#include "game/UI/Hud/HUDController.h"

#include "engine/Drawing/Canvas.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Steps/ScreenSteps.h"
#include "game/UI/Tutorial/TutorialManager.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistration<HUDController> RegisteredHUDController;

void SetAllActive(const std::vector<Ref<SceneObject>>& elements, bool isActive) {
  for (const Ref<SceneObject>& element : elements) {
    if (element) element->SetActive(isActive);
  }
}

// A missing tutorial manager or crate step counts as shown, so the store is not held back by a
// lesson that cannot be found. Otherwise either the step itself asks for the store, or the player
// has already reached the crate lesson.
bool HasTutorialShownStore() {
  const auto tutorial = TutorialManager::Instance();
  const auto step = tutorial ? tutorial->StepControllerByType<TutorialStepFreeCrate>() : nullptr;
  return !step || step->ShowStoreHUD() || TutorialGates::HasReachedStep(TutorialGates::LessonStep::Crate);
}

}  // namespace

// This also undoes the Show...OverPopup calls, whose lift lasts only until the next popup change
// places the groups anew.
void HUDController::RestoreAllHUD() {
  for (const Ref<Canvas>& group : {CashHUD, IdleIncomeHUD, BudsHUD, GemsHUD, LocationHUD})
    Place(group, false);
}

void HUDController::RefreshTutorialElementVisibility() {
  if (!gameState()) return;
  const bool isPastTutorial = TutorialGates::HasCompletedTutorial();
  const bool showsCollections = isPastTutorial && !EventManager::IsCurrentLocationEvent();
  SetAllActive(StoreElements, isPastTutorial || HasTutorialShownStore());
  // Before the end of the tutorial one opened crate is enough: 0 keeps these elements hidden and 1
  // shows them, even at an event. Afterwards the crate count no longer matters and only an event
  // hides them.
  SetAllActive(StrainCollectionElements,
               isPastTutorial ? showsCollections : gameState()->Totals->TotalCratesOpened > 0);
  SetAllActive(ManagerCollectionElements, showsCollections);
}

// Reads the game state without a check, so it must exist by now. With a total count of 1 the tap
// in LocationInfoClicked does nothing, with 2 it opens the renovation.
bool HUDController::OpensRenovationHere() {
  return GameSettingsManager::GetTotalPrestigeCount(gameState()->CurrentLocationId) >= 2;
}

void HUDController::LocationInfoClicked() {
  if (!OpensRenovationHere()) return;
  Screens::Show("PopupPrestige", {.Key = gameState()->CurrentLocationId, .Source = "hud"});
}

void HUDController::Started() {
  GameEvents::OnPopupStateChanged.Subscribe(*this, &HUDController::OnPopupStateChanged);
  _elementChanges.Follow({GameEvents::OnPopupStateChanged, GameEvents::OnLocationChanged});
  // The event tells only of later changes, so the groups are placed once by hand for whatever
  // popup is on top at the start.
  OnPopupStateChanged();
}

void HUDController::LateStep() {
  if (_elementChanges.HasChanged()) RefreshTutorialElementVisibility();
}

void HUDController::Fields(FieldList& f) {
  f("cashHUD", CashHUD);
  f("idleIncomeHUD", IdleIncomeHUD);
  f("budsHUD", BudsHUD);
  f("gemsHUD", GemsHUD);
  f("locationHUD", LocationHUD);
  f("storeElements", StoreElements);
  f("strainCollectionElements", StrainCollectionElements);
  f("managerCollectionElements", ManagerCollectionElements);
  f("defaultSortingLayer", _defaultSortingLayer);
  f("defaultSortOrder", _defaultSortOrder);
  f("showInPopupSortingLayer", _showInPopupSortingLayer);
  f("showInPopupSortOrder", _showInPopupSortOrder);
  f("LocationInfoClicked", &HUDController::LocationInfoClicked);
}

void HUDController::OnPopupStateChanged() {
  const Ref<IPopup> top = PopupController::Instance() ? PopupController::Instance()->TopMostPopup() : nullptr;
  if (!top) return RestoreAllHUD();
  Place(CashHUD, top->GetShowCashHUD());
  Place(IdleIncomeHUD, top->GetShowIdleCashHUD());
  Place(BudsHUD, top->GetShowBudsHUD());
  Place(GemsHUD, top->GetShowGemsHUD());
  Place(LocationHUD, top->GetShowLocationHUD());
}

// An unassigned group is passed over. The key is compared first, so a group that already stands
// where it should is not sorted again.
void HUDController::Place(const Ref<Canvas>& group, bool isLifted) {
  if (!group) return;
  const SortKey key = isLifted ? SortKey{SortingLayer::Named(_showInPopupSortingLayer), _showInPopupSortOrder}
                               : SortKey{SortingLayer::Named(_defaultSortingLayer), _defaultSortOrder};
  if (group->Key() != key) group->sorting().Set(key);
}

}  // namespace Tovra
