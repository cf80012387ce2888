/*
 * Carries a screen through opening and closing. Each showing has a lifetime of its own, which owns
 * what the hooks subscribe to and ends at the next Show or Hide. The controller is told of both,
 * and the rest of the game hears of them last, when the screen has reached its new state.
 */
#include "game/UI/Popup/BasePopup.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdManager.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/TooltipComponent.h"

namespace Tovra {

using namespace Engine;

bool Popup::IsVisible() const { return Object().ChildCount() > 0 && Object().Child(0).IsActiveInTree(); }

Ref<Canvas> Popup::RootCanvas() const { return ContentRoot() ? FindOn<Canvas>(*ContentRoot()) : nullptr; }

Ref<SceneObject> Popup::ContentRoot() const {
  return Object().ChildCount() > 0 ? &Object().Child(0) : nullptr;
}

Ref<SceneObject> Popup::Frame() const { return ContentRoot() ? FindChild(*ContentRoot(), "Frame") : nullptr; }

// A player on the screen's own object wins over one on its content.
Ref<ClipPlayer> Popup::ShowAnimation() const {
  const Ref<ClipPlayer> own = FindOn<ClipPlayer>(Object());
  return own || !ContentRoot() ? own : FindOn<ClipPlayer>(*ContentRoot());
}

void Popup::Show() {
  // Leaves before anything has changed: no hook runs, and a showing under way goes on.
  if (PopupController::Instance() && PopupController::Instance()->IsKeptShut(*this)) return;
  // Replaces the lifetime of an earlier showing, which ends its subscriptions, so that showing
  // twice does not double them. It must come before OnBeforeShow, which may already need the new
  // owner.
  _showing.emplace();
  _freshness.End();
  OnBeforeShow();
  Object().SetAsLastSibling();
  if (PopupController::Instance()) PopupController::Instance()->PutOnTop(*this);
  // The clip's first pose has the frame at no size.
  if (UseShowAnimation && ShowAnimation()) ShowAnimation()->Play();
  ContentRoot()->SetActive(true);
  if (!ShowSoundName.empty()) SoundManager::Play(ShowSoundName);
  if (HideTooltipsOnShow) {
    for (const Ref<TooltipComponent>& tooltip : FindAllBelow<TooltipComponent>(Object())) tooltip->Hide();
  }
  OnShow();
  AnalyticsManager::Send("screen_view", {{"ui_id", Object().Name()}});
  if (PopupController::Instance()) PopupController::Instance()->RefreshPopupOrder();
  GameEvents::Trigger_PopupStateChanged();
}

void Popup::Hide() {
  if (PopupController::Instance()) PopupController::Instance()->TakeOff(*this);
  // Ended before OnHide, where Showing() therefore gives the screen itself, which lasts longer.
  _showing.reset();
  _freshness.End();
  // Needs the first child to be there, as Show does; neither checks for it.
  ContentRoot()->SetActive(false);
  // Nobody wants a video to begin long after its screen has gone.
  AdManager::CancelShowRewardedVideo(*this);
  if (!HideSoundName.empty()) SoundManager::Play(HideSoundName);
  OnHide();
  if (PopupController::Instance()) PopupController::Instance()->RefreshPopupOrder();
  GameEvents::Trigger_PopupStateChanged();
}

void Popup::StepShowing() {
  StepWhileVisible();
  // Ended by now, if the step has hidden it.
  _freshness.Step();
}

void Popup::Fields(FieldList& f) {
  f("ShowSoundName", ShowSoundName);
  f("HideSoundName", HideSoundName);
  f("ShowCashHUD", ShowCashHUD);
  f("ShowIdleCashHUD", ShowIdleCashHUD);
  f("ShowBudsHUD", ShowBudsHUD);
  f("ShowGemsHUD", ShowGemsHUD);
  f("ShowLocationHUD", ShowLocationHUD);
  f("DisableAutoSort", DisableAutoSort);
  f("UseShowAnimation", UseShowAnimation);
  f("HideTooltipsOnShow", HideTooltipsOnShow);
  f("Hide", &Popup::Hide);
}

// Searches upwards in the scene. Without a controller above it the screen joins none.
void Popup::JoinController() {
  if (const Ref<PopupController> controller = FindAbove<PopupController>(Object())) controller->Add(*this);
}

}  // namespace Tovra
