/*
 * Works out the normalised position at which a scroll view shows an element, and moves the view
 * there with a tween. The position functions measure a distance, let NormalizeScrollDistance turn
 * it into a share of the hidden length, and clamp the result between 0 and 1. The ScrollX and
 * ScrollY functions pass such a position to ScrollTo, which replaces the view's running tween.
 */
#include "game/Util/ScrollRectExtensions.h"

#include "engine/Interface/ScrollView.h"
#include "engine/Tweens/Tweens.h"

using namespace Engine;

namespace Tovra::ScrollRectExtensions {
namespace {

float NormalizedForElement(const ScrollRect& scrollRect, const Element& element, Axis axis) {
  if (!scrollRect) return 0;
  const float position = Along(axis, scrollRect->NormalizedPosition());
  if (!element) return position;
  const Transform& viewport = scrollRect->transform();
  // An element 50 to the right of the viewport's centre gives a distance of -50; with 200 hidden
  // that is -0.25, so a position of 0.5 becomes 0.75.
  const Vector2 distance = viewport.Area().Center() - TransformBoundsTo(element, viewport).Center();
  return std::clamp(position - NormalizeScrollDistance(*scrollRect, axis, Along(axis, distance)), 0.0f, 1.0f);
}

}  // namespace

float NormalizedXForElement(const ScrollRect& scrollRect, const Element& element) {
  return NormalizedForElement(scrollRect, element, Axis::Horizontal);
}

float NormalizedYForElement(const ScrollRect& scrollRect, const Element& element) {
  return NormalizedForElement(scrollRect, element, Axis::Vertical);
}

float NormalizedYToShowElementAtTop(const ScrollRect& scrollRect, const Element& element) {
  if (!scrollRect || !element || element->Parent() != scrollRect->Content()) return 1;
  const Transform& place = element->transform();
  // Measured within the content, so the result does not depend on where the view stands now. With
  // 600 hidden and the element's top 150 below the content's, the answer is 1 - 0.25 = 0.75.
  const float top = place.Position().Y + place.Area().Max.Y * place.Scale().Y;
  const float below = scrollRect->Content()->transform().Area().Max.Y - top;
  return std::clamp(1 - NormalizeScrollDistance(*scrollRect, Axis::Vertical, below), 0.0f, 1.0f);
}

float NormalizedXToShowElementAtLeft(const ScrollRect& scrollRect, const Element& element) {
  if (!scrollRect || !element) return 0;
  const Transform& viewport = scrollRect->transform();
  // This distance starts at the viewport's left edge as it stands now, so its share is added to
  // the present position.
  const float distance = TransformBoundsTo(element, viewport).Min.X - viewport.Area().Min.X;
  return std::clamp(
      scrollRect->NormalizedPosition().X + NormalizeScrollDistance(*scrollRect, Axis::Horizontal, distance),
      0.0f, 1.0f);
}

float NormalizeScrollDistance(const ScrollView& scrollRect, Axis axis, float distance) {
  const Vector2 hidden = scrollRect.Content()->transform().Size() - scrollRect.transform().Size();
  // Content no larger than the view has nothing hidden, and the test also prevents a division by
  // zero. The sign of the distance is kept.
  return Along(axis, hidden) > 0 ? distance / Along(axis, hidden) : 0;
}

Rect TransformBoundsTo(const Element& element, const Transform& target) {
  return element ? element->transform().Within(target).Bounds(element->transform().Area()) : Rect{};
}

Tween ScrollXTo(const ScrollRect& scrollRect, const Element& element, float seconds) {
  return ScrollTo(scrollRect, Axis::Horizontal, NormalizedXForElement(scrollRect, element), seconds);
}

Tween ScrollXToLeft(const ScrollRect& scrollRect, const Element& element, float seconds) {
  return ScrollTo(scrollRect, Axis::Horizontal, NormalizedXToShowElementAtLeft(scrollRect, element), seconds);
}

Tween ScrollYTo(const ScrollRect& scrollRect, const Element& element, float seconds) {
  return ScrollTo(scrollRect, Axis::Vertical, NormalizedYForElement(scrollRect, element), seconds);
}

Tween ScrollYToTop(const ScrollRect& scrollRect, const Element& element, float seconds) {
  return ScrollTo(scrollRect, Axis::Vertical, NormalizedYToShowElementAtTop(scrollRect, element), seconds);
}

Tween ScrollTo(const ScrollRect& scrollRect, Axis axis, float position, float seconds) {
  if (!scrollRect) return {};
  // Done before the positions are compared, so a call for the place where the view already stands
  // still stops a running tween. Both axes share the view, so a scroll along one also ends a
  // scroll along the other.
  Tweens::Kill(scrollRect);
  const auto scroll = [scrollRect, axis](double share) {
    if (scrollRect->IsDragging()) return Tweens::Kill(scrollRect);
    // Read afresh at each step, so that the other axis keeps the position it has by then.
    Vector2 now = scrollRect->NormalizedPosition();
    (axis == Axis::Horizontal ? now.X : now.Y) = static_cast<float>(share);
    scrollRect->SetNormalizedPosition(now);
  };
  const float start = Along(axis, scrollRect->NormalizedPosition());
  if (start == position) return {};
  return TweenValue(*scrollRect, start, position, seconds, scroll).WithEase(Ease::InOutCubic);
}

}  // namespace Tovra::ScrollRectExtensions
