/*
 * Chooses one control on the floor and keeps a mark above it while the camera shows it. Game
 * events only note a change; a routine picks the target from that twice a second, and Step works
 * out in every frame where the target lies and shows or hides the mark to match. Other code reads
 * the place, asks IsShownAt or listens to OnCalloutItemChanged.
 */
#include "game/Gameplay/ActionMarkerInScene.h"

#include "engine/Drawing/View.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/GameEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/PointsOfInterest.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<ActionMarkerInScene> RegisteredActionMarkerInScene;

// The cash changes in every frame, and nobody waits for a hint.
constexpr double SecondsBetweenChoices = 0.5;
// In shares of the screen's width.
constexpr float LeftEnd = 0.2f;
constexpr float RightEnd = 0.8f;
constexpr float SmallestScale = 0.1f;

}  // namespace

// InView also stands for a target near an edge beyond which the camera cannot go. At 0.1 of the
// width the target is LeftOfView while there is more to the left, but InView once the camera
// stands at that end.
ActionMarkerInScene::Place ActionMarkerInScene::FindTarget() const {
  if (!_target || IsInCooldown() || ReplantingModeManager::Instance()->IsReplanting()) return Place::Nowhere;
  // One hint at a time.
  if (TutorialGates::IsAnyTutorialActive()) return Place::Nowhere;
  const float x = View::WorldToViewport(_target->transform().WorldPosition()).X;
  // At an end of the business the camera cannot bring anything nearer.
  const DraggableCamera& camera = *TouchController::Instance()->draggableCamera;
  if (x < LeftEnd && camera.HasMoreToTheLeft()) return Place::LeftOfView;
  return x > RightEnd && camera.HasMoreToTheRight() ? Place::RightOfView : Place::InView;
}

// A _restingSince of 0 lies so far back that the rest counts as over, which is how Arrive ends it.
bool ActionMarkerInScene::IsInCooldown() const {
  return defaultSettings().ActionMarkerCooldown > static_cast<float>(TimeManager::TimeSince(_restingSince));
}

bool ActionMarkerInScene::IsShownAt(const SceneObject& control) {
  return Instance() && Instance()->_isMarkShown && Instance()->_target.Get() == &control;
}

void ActionMarkerInScene::LeadToTarget() {
  if (_target) RoomGuide::ScrollTo(*_target);
}

void ActionMarkerInScene::Started() {
  using namespace GameEvents;
  // Cash and the other events may come many times between two turns of the routine; they are
  // gathered here into a single new choice.
  _changes.Follow({OnLocationChanged, OnCashChanged, OnManagerActivated, OnManagerDeactivated,
                   OnConsumableBoostStateChanged, OnPlotAssigned, OnGrowRoomExpanded});
  OnLocationChanged.Subscribe(*this, &ActionMarkerInScene::Arrive);
  Routines::Every(*this, SecondsBetweenChoices, SecondsBetweenChoices, [this] {
    if (_changes.HasChanged()) ChooseTarget();
  });
}

// Runs after FindTarget has refreshed the place, so a shown mark has a target to read below. The
// mark takes only the target's X and keeps its own height.
void ActionMarkerInScene::Step() {
  _place = FindTarget();
  const bool isInView = _place == Place::InView;
  if (isInView != _isMarkShown) ShowMark(isInView);
  if (_isMarkShown) {
    transform().SetWorldPosition({_target->transform().WorldPosition().X, transform().WorldPosition().Y});
  }
}

void ActionMarkerInScene::Fields(FieldList& f) { f("Mark", _mark); }

// What the player has seen to elsewhere is no reason to leave him without a hint here.
void ActionMarkerInScene::Arrive() {
  _target = nullptr;
  _restingSince = 0;
}

// A marked target is never swapped for another directly. If A is marked and B is now the better
// choice, A is dropped and the rest begins; B can be marked only by a later turn, after the rest.
void ActionMarkerInScene::ChooseTarget() {
  // Noting the change again keeps it for the next turn; otherwise what happened during the rest
  // would be forgotten.
  if (IsInCooldown()) return _changes.Mark();
  const Ref<SceneObject> next = PointsOfInterest::Choose();
  if (next == _target) return;
  if (_target) _restingSince = TimeManager::Time();
  _target = _target ? nullptr : next;
  OnCalloutItemChanged.Raise();
}

void ActionMarkerInScene::ShowMark(bool isShown) {
  _isMarkShown = isShown;
  // An earlier shrinking must not run on, or its end would switch off a mark that has just been
  // shown again.
  Tweens::Kill(_mark);
  if (isShown) {
    _mark->SetActive(true);
    TweenScale(_mark, 1, 0.5f).From(SmallestScale).WithEase(Ease::OutBounce);
    // Stays silent behind an open screen.
    if (!Screens::IsAnyVisible()) SoundManager::Play("Alert-Popup");
  } else {
    // The object is switched off only when it has finished shrinking, so that the player sees it
    // go.
    TweenScale(_mark, SmallestScale, 0.2f).WithEase(Ease::InQuad).OnComplete([this] {
      _mark->SetActive(false);
    });
  }
  // IsShownAt depends on the mark as well as on the target, so listeners have to hear of both
  // changes.
  OnCalloutItemChanged.Raise();
}

}  // namespace Tovra
