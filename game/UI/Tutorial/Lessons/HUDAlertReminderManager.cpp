/*
 * Shows a hand on the first HUD sign at a set interval, and fades it out after a set time or as
 * soon as a sign is tapped, a popup changes or replanting is switched. CheckToShow is called by
 * the timer and chooses between showing and hiding, while Step keeps the hand on a sign in
 * between. The routine in _hiding tells Step whether the hand is up or already on its way out.
 */
#include "game/UI/Tutorial/Lessons/HUDAlertReminderManager.h"

#include "engine/Drawing/FadeGroup.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Hud/Alerts/HUDAlertController.h"
#include "game/UI/Hud/Alerts/HUDAlertIcon.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<HUDAlertReminderManager> RegisteredHUDAlertReminderManager;

constexpr float FadeSeconds = 1;

// Null both without a controller and without a sign.
Engine::Ref<HUDAlertIcon> FirstSign() {
  const auto signs = HUDAlertController::Instance();
  return signs ? Engine::FindBelow<HUDAlertIcon>(signs->Object()) : nullptr;
}

}  // namespace

void HUDAlertReminderManager::CheckToShow() {
  const bool mayShow =
      TutorialGates::FirstLesson::IsGiven() && gameState()->Guidance->HasCompletedHUDAlertTutorial &&
      !Presentation::Current().IsScreenInTheWay() && !EventManager::IsCurrentLocationEvent() &&
      !ReplantingModeManager::IsReplanting() && !TutorialGates::IsAnyTutorialActive();
  // The same check also takes away a hand whose conditions no longer hold.
  mayShow&& FirstSign() ? ShowTutorial() : HideTutorial();
}

void HUDAlertReminderManager::ShowTutorial() {
  BaseTutorialManager::ShowTutorial();
  // CheckToShow has just found a sign, so it is used without a check. Any other caller has to make
  // sure of one first.
  _alertFollow->AimAt(&FirstSign()->Object());
  _hiding =
      Engine::Routines::After(*this, defaultSettings().HudAlertReminderDuration, [this] { HideTutorial(); });
  // A fade-out still under way would end by hiding the hand that has just been shown.
  Engine::Tweens::Kill(_pointerHand->Object());
  Engine::TweenAlpha(_pointerHand, 1, FadeSeconds).From(0);
}

void HUDAlertReminderManager::HideTutorial() {
  if (!IsShowing()) return;
  _hiding.Stop();
  Engine::Tweens::Kill(_pointerHand->Object());
  // The base class hides only when the fade is done, for otherwise the hand would vanish at once.
  Engine::TweenAlpha(_pointerHand, 0, FadeSeconds).OnComplete([this] {
    BaseTutorialManager::HideTutorial();
  });
}

void HUDAlertReminderManager::Started() {
  GameEvents::OnHUDAlertTapped.Subscribe(*this, &HUDAlertReminderManager::HideTutorial);
  GameEvents::OnPopupStateChanged.Subscribe(*this, &HUDAlertReminderManager::HideTutorial);
  GameEvents::OnReplantingModeChanged.Subscribe(*this, [this](bool) { HideTutorial(); });
  const double delay = defaultSettings().HudAlertReminderDelay;
  // A delay of 0 or less turns the reminder off. With 60, the checks come at 60, 120, 180 and so
  // on.
  if (delay > 0) Engine::Routines::Every(*this, delay, delay, [this] { CheckToShow(); });
}

void HUDAlertReminderManager::Step() {
  // The sign may leave before the hand does.
  if (!_hiding.IsRunning() || _alertFollow->Target) return;
  // The hand moves on to the sign that is first now, and fades when none is left.
  const auto next = FirstSign();
  next ? _alertFollow->AimAt(&next->Object()) : HideTutorial();
}

void HUDAlertReminderManager::Fields(Engine::FieldList& f) {
  BaseTutorialManager::Fields(f);
  f("PointerHand", _pointerHand);
  f("AlertFollow", _alertFollow);
}

}  // namespace Tovra
