/*
 * Asks the scene's action marker in each step where its target lies, and shows the arrow on that
 * side. A click on an arrow hands over to the marker.
 */
#include "game/UI/Hud/ActionMarkerHUD.h"

#include <utility>

#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Managers/Events/EventManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ActionMarkerHUD> RegisteredActionMarkerHUD;

}  // namespace

void ActionMarkerHUD::OnArrowClicked() { ActionMarkerInScene::Instance()->LeadToTarget(); }

// Read before Step first moves the arrow, since this is the place it returns to away from events.
void ActionMarkerHUD::Started() { _left = LeftMarkerRoot->transform().AnchoredPosition().X; }

void ActionMarkerHUD::Step() {
  using enum ActionMarkerInScene::Place;
  const auto marker = ActionMarkerInScene::Instance();
  // Without a marker both arrows are unwanted.
  const auto place = marker ? marker->TargetPlace() : Nowhere;
  LeftMarkerRoot->transform().SetAnchoredPosition(
      {EventManager::IsCurrentLocationEvent() ? LeftAtEvent : _left, 0});
  Show(*LeftMarkerRoot, place == LeftOfView, _showsLeft);
  Show(*RightMarkerRoot, place == RightOfView, _showsRight);
}

void ActionMarkerHUD::Fields(Engine::FieldList& f) {
  f("LeftMarkerRoot", LeftMarkerRoot);
  f("RightMarkerRoot", RightMarkerRoot);
  f("LeftAtEvent", LeftAtEvent);
  f("OnArrowClicked", &ActionMarkerHUD::OnArrowClicked);
}

void ActionMarkerHUD::Show(Engine::SceneObject& arrow, bool isWanted, bool& isShown) {
  // Step calls this constantly, so a tween starts only when the wish changes.
  if (std::exchange(isShown, isWanted) == isWanted) return;
  // Otherwise a hiding tween still under way could switch off an arrow that has just been shown
  // again.
  Engine::Tweens::Kill(arrow);
  if (isWanted) {
    arrow.SetActive(true);
    Engine::TweenScale(arrow, 1, 0.2f).From(0.1f).WithEase(Engine::Ease::OutBounce);
  } else {
    Engine::TweenScale(arrow, 0.1f, 0.2f).WithEase(Engine::Ease::InQuad).OnComplete([&arrow] {
      arrow.SetActive(false);
    });
  }
}

}  // namespace Tovra
