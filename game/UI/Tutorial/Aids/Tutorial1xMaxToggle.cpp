/*
 * Shows a tooltip at the HUD's upgrade-option button until it is tapped, the option changes or its
 * time is up. Started ends it at once where it is not needed, and otherwise has Check run on
 * events and by a routine. Check decides whether the children are visible, and _isShown passes
 * that on to the routine's count.
 */
#include "game/UI/Tutorial/Aids/Tutorial1xMaxToggle.h"

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Hud/HUDButtons.h"
#include "game/UI/Hud/HUDController.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Followers.h"

namespace Tovra {

using Quelmar::QuelmarTransformExtensions::SetChildrenActive;

const Engine::ComponentRegistration<Tutorial1xMaxToggle> RegisteredTutorial1xMaxToggle;

void Tutorial1xMaxToggle::OnClicked() {
  AnalyticsManager::Send("tutorial_1x_max_toggle", {{"time_in_game", gameState()->Totals->TimeSpentInGame}});
  Object().Destroy();
}

// Hides the children alone, as the object itself must go on running its checks.
void Tutorial1xMaxToggle::Created() { SetChildrenActive(&Object(), false); }

void Tutorial1xMaxToggle::Started() {
  if (!TutorialGates::FirstLesson::IsGiven() || gameState()->Guidance->HasSeen1xMax)
    return Object().Destroy();
  GameEvents::OnLocationChanged.Subscribe(*this, &Tutorial1xMaxToggle::Check);
  GameEvents::OnPopupStateChanged.Subscribe(*this, &Tutorial1xMaxToggle::Check);
  GameEvents::OnGrowRoomUpgradeOptionChanged.Subscribe(*this, [this] { Object().Destroy(); });
  constexpr int SecondsToRead = 15;
  Engine::Routines::Every(*this, 1, 1, [this] {
    // Check comes first, as it sets _isShown. The count does not restart after a break, and the
    // sixteenth one ends the advice.
    Check();
    // It lies over the floor.
    if (_isShown && ++_secondsShown > SecondsToRead) Object().Destroy();
  });
}

void Tutorial1xMaxToggle::Fields(Engine::FieldList& f) {
  f("TooltipFollow", _tooltipFollow);
  f("OnClicked", &Tutorial1xMaxToggle::OnClicked);
}

void Tutorial1xMaxToggle::Check() {
  const auto hud = HUDController::Instance();
  const auto button = hud ? Engine::FindBelow<ButtonGrowUpgradeOption>(hud->Object()) : nullptr;
  const auto& place = locationState();
  _isShown = button && button->IsRunning() && place && place->GrowRoom->HighestPlotPlanted() > 0 &&
             !Screens::IsAnyVisible() && !TutorialGates::IsAnyTutorialActive();
  // Whoever has found it needs no advice, and would turn it off by following that.
  if (_isShown && gameState()->Account->Options->LevelUpgradeOption == LevelUpgradeOptions::Max) {
    // The routine reads this after Check returns, and must not count on for an object already
    // destroyed.
    _isShown = false;
    gameState()->Guidance->HasSeen1xMax = true;
    return Object().Destroy();
  }
  SetChildrenActive(&Object(), _isShown);
  if (!_isShown) return;
  // _isShown implies that the button was found.
  _tooltipFollow->Target = &button->Object();
  // Noted at the first showing, not at the tap, so that a later Started leaves it out. This one
  // may still hide and return.
  gameState()->Guidance->HasSeen1xMax = true;
}

}  // namespace Tovra
