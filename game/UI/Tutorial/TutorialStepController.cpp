/*
 * Runs a step frame by frame: it counts the step's time, holds or releases the scene's camera,
 * scrolls that towards CameraLocalX and sets the manager's overlay. A tap from the world or from a
 * button ends in Tapped, which may advance the manager. Other code may change CameraLocalX at any
 * time, and the next update takes it as a new target.
 */
#include "game/UI/Tutorial/TutorialStepController.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Drawing/Camera.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/OutdoorScene/LocationIntro.h"
#include "game/Input/TouchController.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/TutorialManager.h"

namespace Tovra {
namespace {

constexpr float UsualScrollSpeed = 10;
constexpr float SecondsToFullSpeed = 0.5f;
constexpr float BrakingDistance = 100;

}  // namespace

float TutorialStepController::CameraScrollSpeed() {
  return TutorialManager::Instance() ? TutorialManager::Instance()->CameraScrollSpeed : UsualScrollSpeed;
}

Engine::Ref<DraggableCamera> TutorialStepController::SceneCamera() {
  if (!GameScene::Instance() || !GameScene::Instance()->camera) return nullptr;
  return Engine::FindOn<DraggableCamera>(GameScene::Instance()->camera->Object());
}

Engine::Ref<BaseTutorialManager> TutorialStepController::Manager() const {
  if (const auto manager = Engine::FindAbove<BaseTutorialManager>(Object())) return manager;
  return TutorialManager::Instance().Get();
}

void TutorialStepController::NextTutorialStep() {
  if (const auto manager = Manager()) manager->AdvanceTutorial();
}

void TutorialStepController::TappedFromUI() {
  // Without a touch controller the touch is an empty one. Tapped does not read it here, but an
  // override receives it.
  Tapped(TouchController::Instance() ? TouchController::Instance()->LastTouch : Engine::Touch{});
}

void TutorialStepController::UpdateCameraPosition() {
  const auto camera = SceneCamera();
  // A new place is shown first.
  const bool isIntroduced = LocationIntro::Instance() && LocationIntro::Instance()->IsRunning();
  if (!camera || isIntroduced) return;
  // A difference means that somebody has set a new target, since each update leaves both equal.
  // With a target of 1350 and a limit of 1200, both become 1200 and _wantedX stays 1350; if the
  // limit later grows to 1300, the camera goes on to 1300.
  if (CameraLocalX != _possibleX) _wantedX = CameraLocalX;
  // Each frame anew: a window that was very wide, and had less to scroll, may have become narrower again.
  _possibleX = std::max(std::min(_wantedX, camera->CameraMaxX()), camera->CameraMinX());
  // Marks a scroll even if the limits pull the target to where the camera already stands, so that
  // OnCameraScrollFinished still comes.
  if (std::exchange(CameraLocalX, _possibleX) != _possibleX) _isScrolling = true;

  const Engine::Vector2 from = camera->transform().Position();
  const float distance = std::abs(from.X - CameraLocalX);
  // Within one unit counts as arrived, and the camera stays where it is. Braking shortens the way
  // with the distance, so without this the end would be a long creep.
  if (distance <= 1) {
    if (std::exchange(_isScrolling, false)) OnCameraScrollFinished();
    return;
  }
  if (!std::exchange(_isScrolling, true)) _timeScrolling = 0;
  const float seconds = Engine::Clock::Current().SmoothFrameSeconds();
  _timeScrolling += seconds;
  camera->Press(true);
  float way = CameraScrollSpeed() * seconds;
  // The time was added above, so the first frame moves already. After 0.1 seconds the speed is a
  // fifth of the full one; later, at a distance of 50, it is half. During the first half second
  // the distance does not slow it.
  if (_timeScrolling < SecondsToFullSpeed) {
    way *= _timeScrolling / SecondsToFullSpeed;
  } else if (distance < BrakingDistance) {
    way *= distance / BrakingDistance;
  }
  // The last stretch lands exactly on the target instead of swinging past it. Only x changes.
  const float x = way >= distance ? CameraLocalX : from.X + std::copysign(way, CameraLocalX - from.X);
  camera->transform().SetPosition({x, from.Y});
}

void TutorialStepController::Tapped(const Engine::Touch&) {
  if (AdvanceOnTap) NextTutorialStep();
}

void TutorialStepController::Step() {
  TimeSinceStepStarted += Engine::Clock::Current().FrameSeconds();
  // Asked in each frame, so a change of SetCameraPosition while the step runs takes effect with
  // the next one.
  if (const auto camera = SceneCamera()) SetCameraPosition ? camera->Hold(*this) : camera->Release(*this);
  if (SetCameraPosition) UpdateCameraPosition();
  const auto manager = Manager();
  if (manager && manager->OverlayRoot)
    manager->OverlayRoot->SetActive(!AlwaysHideOverlay &&
                                    !(HideOverlayIfPopupShowing && Screens::IsAnyVisible()));
}

void TutorialStepController::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("mask", Mask, MayBeAbsent);
  f("advanceOnTap", AdvanceOnTap);
  f("setCameraPosition", SetCameraPosition);
  f("cameraLocalX", CameraLocalX);
  f("hideOverlayIfPopupShowing", HideOverlayIfPopupShowing);
  f("alwaysHideOverlay", AlwaysHideOverlay);
  f("TappedFromUI", &TutorialStepController::TappedFromUI);
}

bool TutorialStepController::IsOnTop(std::string_view screen) {
  // Without a controller or a popup on top, the answer is no for every name.
  const auto top = PopupController::Instance() ? PopupController::Instance()->TopMostPopup() : nullptr;
  return top && top->PopupGameObject().Name() == screen;
}

void TutorialStepController::TriggerTutorialAnalyticsEvent(std::string_view stepId,
                                                           AnalyticsParameters parameters) {
  AnalyticsManager::TutorialV2Event(stepId, std::move(parameters));
}

}  // namespace Tovra
