/*
 * Brings a button up over an open screen while icons fly to it, then puts it back. ShowForDoober
 * sets the hiding time and starts one routine, which raises, grows, waits and shrinks the button.
 * StopShowForDoober restores the normal state, both at the routine's end and when popups or the
 * replanting mode change.
 */
#include "game/UI/Doobers/DooberButton.h"

#include "engine/Core/Clock.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/UI/Popup/Screens.h"

using namespace Engine;

namespace Tovra {
namespace {

constexpr float GrowSeconds = 0.25f;
constexpr double StaySeconds = 1.25;
constexpr float SmallestScale = 0.1f;
// Below the icons.
constexpr int OrderOverScreens = 5000;

}  // namespace

bool DooberButton::IsVisible() const {
  // A button raised over a screen still counts as not visible here, so further icons can prolong
  // its stay.
  return _buttonRoot && _buttonRoot->Object().IsActiveInTree() && !Screens::IsAnyVisible();
}

void DooberButton::ShowForDoober() {
  if (!_buttonRoot || IsVisible()) return;
  // Each icon moves the end on without a new routine: one at 10 s sets 11.5 s, another at 11 s
  // sets 12.5 s.
  _hidingTime = Clock::Current().GameTime() + GrowSeconds + StaySeconds;
  if (!_showing.IsRunning()) _showing = StartRoutine(ShowForAWhile());
}

void DooberButton::Started() {
  if (!_buttonRoot) return;
  KeepFresh([this] { StopShowForDoober(); },
            {GameEvents::OnPopupStateChanged, GameEvents::OnReplantingModeChanged});
}

void DooberButton::Fields(FieldList& f) { f("ButtonRoot", _buttonRoot, FieldOption::MayBeAbsent); }

Routine<> DooberButton::ShowForAWhile() {
  SceneObject& button = _buttonRoot->Object();
  _buttonRoot->sorting().Set({SortingLayer::Named("UI [Popups]"), OrderOverScreens});
  _buttonRoot->TakesTouches = false;
  button.SetActive(true);
  TweenScale(button, 1, GrowSeconds).From(SmallestScale).WithEase(Ease::OutBounce);
  // Reads the time afresh on each check, which is how a later icon prolongs the wait.
  const auto isOver = [this] { return Clock::Current().GameTime() >= _hidingTime; };
  co_await Until(isOver);
  TweenScale(button, SmallestScale, GrowSeconds).WithEase(Ease::OutBounce);
  // As long as the shrinking takes, since the stop below resets the scale.
  co_await Seconds(GrowSeconds);
  StopShowForDoober();
}

void DooberButton::StopShowForDoober() {
  SceneObject& button = _buttonRoot->Object();
  _showing.Stop();
  // Before the scale is reset, or a running tween would go on changing it.
  Tweens::Kill(button);
  button.transform().SetScale({1, 1});
  _buttonRoot->sorting().Clear();
  _buttonRoot->TakesTouches = true;
  button.SetActive(MayShow());
}

}  // namespace Tovra
