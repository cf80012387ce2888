/*
 * Drives the switch for the replanting mode, the sort button that comes with it, and the rate
 * label. The mode itself lives in ReplantingModeManager: Toggle changes it there, and the parts on
 * screen follow by watching IsReplanting. Refresh handles what is visible and ShowRate the text,
 * each with its own watches, so a changed rate does not rerun the visibility rules.
 */
#include "game/UI/Hud/ReplantButtonController.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<ReplantButtonController> RegisteredReplantButtonController;

// Holds the function and not its answer, so that it can be called here and also handed to
// KeepFresh as something to watch.
constexpr auto IsReplanting = ReplantingModeManager::IsReplanting;

}  // namespace

bool ReplantButtonController::ShouldShowButton() {
  return gameState() && EventManager::CurrentKind().AllowsReplanting &&
         FeatureManager::IsOpen(Feature::Tables);
}

void ReplantButtonController::Refresh() {
  const bool isShown = ShouldShowButton();
  // A hidden button counts as off, whatever the mode says. Sorting needs the mode to be on and is
  // left out where the event makes concentrates.
  const bool isOn = isShown && IsReplanting();
  const bool maySort = isOn && !EventManager::CurrentKind().MakesConcentrates;
  _buttonRoot->SetActive(isShown);
  _offRoot->SetActive(!isOn);
  _onRoot->SetActive(isOn);
  _autoSortButtonRoot->SetActive(maySort);
  // Asked only while sorting is possible. That implies ShouldShowButton, and so a game state,
  // before the location is dereferenced.
  if (maySort) _autoSortBadgeRoot->SetActive(BestTables::ShouldSort(*locationState()));
}

void ReplantButtonController::Toggle() {
  ReplantingModeManager::Instance()->SetIsReplanting(!IsReplanting());
  // The mode is read again after the switch, so the sound belongs to the new state: Pop-In when it
  // has just come on, Pop-Out when it has gone off.
  SoundManager::Play(IsReplanting() ? "Pop-In" : "Pop-Out");
}

void ReplantButtonController::ShowAutoSort() { Screens::Show("PopupAutoSort", {.Source = "hud"}); }

void ReplantButtonController::Started() {
  // Only switching on is animated: the sort button grows from a tenth of its size to full size in
  // half a second, with a bounce.
  GameEvents::OnReplantingModeChanged.Subscribe(*this, [this](bool isReplanting) {
    if (isReplanting) TweenScale(*_autoSortButtonRoot, 1, 0.5f).From(0.1f).WithEase(Ease::OutBounce);
  });
  GameEvents::OnLocationChanged.Subscribe(*this, [] {
    // The mode keeps the camera in the grow room, and the next location may have no switch to end it.
    if (IsReplanting()) ReplantingModeManager::Instance()->SetIsReplanting(false);
  });
  // The countdown is reduced to a yes or no, so it causes a refresh only when it crosses one
  // second. Going from 5 to 4 changes nothing, going from 2 to 1 does.
  KeepFresh([this] { Refresh(); }, {IsReplanting, [] { return BestTables::SecondsToFreeSort() <= 1; },
                                    GameEvents::OnPopupStateChanged, GameEvents::OnLocationChanged,
                                    GameEvents::OnPlotAssigned, GameEvents::OnFeatureOpened});
  KeepFresh([this] { ShowRate(); }, {IsReplanting, Follow::Rates});
}

void ReplantButtonController::Fields(FieldList& f) {
  f("ButtonRoot", _buttonRoot);
  f("OffRoot", _offRoot);
  f("OnRoot", _onRoot);
  f("AutoSortButtonRoot", _autoSortButtonRoot);
  f("AutoSortBadgeRoot", _autoSortBadgeRoot);
  f("CurrentBPSLabel", _currentBPSLabel);
  f("Toggle", &ReplantButtonController::Toggle);
  f("ShowAutoSort", &ReplantButtonController::ShowAutoSort);
}

void ReplantButtonController::ShowRate() {
  // Outside the mode the label keeps its old text. As the mode is watched too, the text is brought
  // up to date when it comes on.
  if (!IsReplanting()) return;
  // The size tag stands after the number, so only the unit is set in size 18.
  _currentBPSLabel->SetText(NumberFormat::LetterSuffix(locationState()->GrowRoom->ProductionPerSecond(), 1) +
                            "<size=18> " + Language::Lookup("per-sec", "/sec"));
}

}  // namespace Tovra
