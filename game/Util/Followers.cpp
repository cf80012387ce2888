/*
 * Places objects by points of the screen, other objects or scroll positions, and derives the
 * drawing order of sprites from another sprite or from height. The engine's callbacks, such as
 * Step and LateStep, lead to the methods that do the work, in several classes only if a flag asks
 * for it. Positions and orders are worked out afresh from the current state at each refresh, so
 * nothing adds up from frame to frame.
 */
#include "game/Util/Followers.h"

#include "engine/Drawing/SortingGroup.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Drawing/View.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/ScrollRectExtensions.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<ScreenPointAnchor, AttachTransformToAnchor, TransformFollowTarget, UIWorldAnchor,
                             ScrollRectOffset, ScrollCenterContent, RelativeSpriteSort, SortOrderFromPosition>
    RegisteredScreenPointAnchor;

// Overwrites the world position in every late step, so a move made elsewhere does not last.
void ScreenPointAnchor::LateStep() { transform().SetWorldPosition(View::ViewportToWorld(ViewportPosition)); }

void ScreenPointAnchor::Fields(FieldList& f) { f("viewportPosition", ViewportPosition); }

void AttachTransformToAnchor::RefreshPosition() {
  transform().SetWorldPosition(View::ViewportToWorld(Anchor));
}

void AttachTransformToAnchor::LateStep() {
  if (PositionOnUpdate) RefreshPosition();
}

void AttachTransformToAnchor::Fields(FieldList& f) {
  // "anchor" is where layouts place the object.
  f("viewportPosition", Anchor);
  f("positionOnUpdate", PositionOnUpdate);
}

void TransformFollowTarget::RefreshPosition() {
  // Without a target the object stays where it is.
  if (!Target) return;
  const Vector2 own = transform().WorldPosition();
  const Vector2 wanted = Target->transform().WorldPosition() + Offset;
  // An axis that is not followed keeps its own coordinate, so the object can track a target
  // sideways at a fixed height.
  transform().SetWorldPosition({FollowX ? wanted.X : own.X, FollowY ? wanted.Y : own.Y});
}

void TransformFollowTarget::AimAt(const Ref<SceneObject>& target) {
  Target = target;
  if (!target) return;
  const Transform& place = target->transform();
  // The distance from the target's position to the middle of its area, in world units. For a 100
  // wide unscaled area placed by its left edge, that is 50 to the right. It is measured only now,
  // so call this again after the target is resized; the object itself moves at the next refresh.
  Offset = place.ToWorld(place.Area().Center()) - place.WorldPosition();
}

void TransformFollowTarget::Fields(FieldList& f) {
  f("target", Target, FieldOption::MayBeAbsent);
  f("offset", Offset);
  f("followX", FollowX);
  f("followY", FollowY);
  f("refreshOnAwake", RefreshOnAwake);
  f("refreshOnEnable", RefreshOnEnable);
  f("refreshOnStart", RefreshOnStart);
  f("refreshOnUpdate", RefreshOnUpdate);
  f("refreshOnLateUpdate", RefreshOnLateUpdate);
}

void TransformFollowTarget::RefreshIf(bool isAsked) {
  if (isAsked) RefreshPosition();
}

void ScrollRectOffset::RefreshPosition() {
  if (!ScrollRect) return;
  const Vector2 shares = ScrollRect->NormalizedPosition();
  // The share for the scrolling axis picks the place on the line: from (0, 0) to (0, 200), a share
  // of 0.25 gives (0, 50).
  const float share = ScrollRect->IsHorizontal() ? shares.X : shares.Y;
  transform().SetAnchoredPosition(MinLocalPos + (MaxLocalPos - MinLocalPos) * share);
}

void ScrollRectOffset::Fields(FieldList& f) {
  f("scrollRect", ScrollRect);
  f("minLocalPos", MinLocalPos);
  f("maxLocalPos", MaxLocalPos);
}

void ScrollCenterContent::CenterContent(std::string_view childName) {
  // A name that matches no child leaves the view as it is. The scroll view itself must be set.
  if (const Ref<SceneObject> item = FindChild(*ScrollRect->Content(), childName))
    ScrollRectExtensions::ScrollXTo(ScrollRect, item, 0.5f);
}

void ScrollCenterContent::Fields(FieldList& f) {
  f("scrollRect", ScrollRect);
  f("CenterContent", &ScrollCenterContent::CenterContent);
}

void RelativeSpriteSort::Refresh() {
  const Ref<SpriteRenderer> own = FindOn<SpriteRenderer>(Object());
  if (!own || !SpriteRelativeTo) return;
  const SortKey other = SpriteRelativeTo->Key();
  // The layer is taken over together with the order: a Delta of -1 against order 5 gives 4 in the
  // other sprite's layer.
  own->sorting().Set({other.Layer, other.Order + Delta});
}

void RelativeSpriteSort::Started() {
  if (SetOnStart) Refresh();
}

void RelativeSpriteSort::Step() {
  if (SetPerFrame) Refresh();
}

void RelativeSpriteSort::Fields(FieldList& f) {
  f("spriteRelativeTo", SpriteRelativeTo);
  f("delta", Delta);
  f("setOnStart", SetOnStart);
  f("setPerFrame", SetPerFrame);
}

void SortOrderFromPosition::Step() {
  // With the default multiplier and a base of 10, a Y of 25 gives -2.5, raised to -2, so order 8,
  // while a Y of 5 gives 10 and is drawn in front. Places less than 10 units apart can share an
  // order.
  const int order =
      BaseSortOrder + SafeConvert::ToInt(std::ceil(transform().WorldPosition().Y * YMultiplier));
  if (sortingGroup) sortingGroup->sorting().SetOrder(order);
  if (sprite) sprite->sorting().SetOrder(order);
}

void SortOrderFromPosition::Fields(FieldList& f) {
  using enum FieldOption;
  f("sortingGroup", sortingGroup, MayBeAbsent);
  f("sprite", sprite, MayBeAbsent);
  f("baseSortOrder", BaseSortOrder);
  f("yMultiplier", YMultiplier);
}

}  // namespace Tovra
