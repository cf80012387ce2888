/*
 * Moves a mask image over a target and answers which points lie inside it. Show brings the aid up
 * and hands the bounds to MoveMaskTo, which shrinks the hole to its size and then lets it pulse,
 * while LateStep keeps it on a followed target. TutorialTouchBlock asks the same mask about each
 * point, so the hole that is seen is also the one that lets touches through.
 */
#include "game/UI/Tutorial/Aids/TutorialHighlightController.h"

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Tweens.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistrations<TutorialHighlightController, TutorialTouchBlock>
    RegisteredTutorialHighlightController;

constexpr float FirstScale = 3;
constexpr float PulseScale = 1.2f;
constexpr float PulseSeconds = 2;
constexpr Vector2 BelowSprite{0, -80};

Rect BoundsOf(const SceneObject& target) {
  const auto picture = FindOn<Drawable>(target);
  return picture ? picture->WorldBounds() : target.transform().WorldBounds();
}

}  // namespace

bool TutorialHighlightController::IsPositionInsideMask(Vector2 worldPosition) const {
  const Transform& hole = _maskImage->transform();
  return _maskImage->IsEnabled() && hole.Area().Contains(hole.ToLocal(worldPosition));
}

void TutorialHighlightController::Show(const Rect& worldBounds) {
  // A screen that opens over it would be out of reach.
  Appear({.HoldsCamera = true, .TakesLock = false});
  _followed = nullptr;
  MoveMaskTo(worldBounds);
}

void TutorialHighlightController::Show(SceneObject& target, Vector2 padding,
                                       const std::optional<Vector2>& offset, bool follows) {
  _offset = offset.value_or(FindOn<SpriteRenderer>(target) ? BelowSprite : Vector2());
  const Rect bounds = BoundsOf(target);
  // Padding counts on both sides: a target of 100 by 60 with a padding of 10 and 5 gets a hole of
  // 120 by 70.
  Show(Rect::Around(bounds.Center() + _offset, bounds.Size() + padding * 2));
  // Has to come after the call above, which clears the followed target.
  if (follows) _followed = &target;
}

void TutorialHighlightController::MoveMaskTo(const Rect& worldBounds, float resizeTime) {
  SceneObject& hole = _maskImage->Object();
  // An earlier pulse would otherwise go on and work against the new size.
  Tweens::Kill(hole);
  _maskImage->SetEnabled(true);
  RecenterMask(worldBounds.Center());
  hole.transform().SetScale({1, 1});
  // A hole 100 wide starts at 300, shrinks to 100, then swings between 100 and 120 by its scale.
  hole.transform().SetSize(worldBounds.Size() * FirstScale);
  TweenSize(hole, worldBounds.Size(), resizeTime).OnComplete([&hole] {
    TweenScale(hole, PulseScale, PulseSeconds).WithEase(Ease::InOutSine).LoopForever(Looping::BackAndForth);
  });
}

void TutorialHighlightController::RecenterMask(Vector2 worldPosition) {
  _maskImage->transform().SetWorldPosition(worldPosition);
}

void TutorialHighlightController::HideMaskOnly() {
  Tweens::Kill(_maskImage->Object());
  // With the mask disabled no point counts as inside, so the touch block lets nothing through.
  _maskImage->SetEnabled(false);
  _maskImage->transform().SetSize({});
}

void TutorialHighlightController::LateStep() {
  if (IsShowing() && _followed) RecenterMask(BoundsOf(*_followed).Center() + _offset);
}

void TutorialHighlightController::Fields(FieldList& f) {
  TutorialAid::Fields(f);
  f("maskImage", _maskImage);
}

void TutorialHighlightController::OnHide() {
  // The pulse loops forever, so it ends only when it is killed.
  Tweens::Kill(_maskImage->Object());
  _maskImage->transform().SetScale({1, 1});
}

bool TutorialTouchBlock::Contains(Vector2 point) const {
  const auto highlight = TutorialHighlightController::Instance();
  return Image::Contains(point) && !highlight->IsPositionInsideMask(transform().ToWorld(point));
}

}  // namespace Tovra
