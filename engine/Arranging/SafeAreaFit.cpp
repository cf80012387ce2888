/*
 * Insets an object inside its parent by as much as the screen's unsafe margins cover of that
 * parent. Both rectangles are compared in unscaled positions summed up the tree. A change of the
 * screen invalidates the arrangement, and Arrange works the insets out afresh.
 */
#include "engine/Arranging/SafeAreaFit.h"

#include "engine/Drawing/ScreenCanvas.h"
#include "engine/Drawing/ScreenWatch.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<SafeAreaFit> RegisteredSafeAreaFit;

namespace {

// A screen's canvas is not asked where it stands, since it may not have followed the camera yet.
Vector2 UnscaledPosition(Ref<SceneObject> object) {
  if (!object) return {};
  const Transform& transform = object->transform();
  if (FindOn<ScreenCanvas>(*object)) return View::Center();
  return transform.Position() + UnscaledPosition(object->Parent());
}

}  // namespace

void SafeAreaFit::Created() { ScreenWatch::Current().OnChanged.Subscribe(*this, &Arranger::Invalidate); }

void SafeAreaFit::Fields(FieldList& f) {
  f("left", _left);
  f("bottom", _bottom);
  f("right", _right);
  f("top", _top);
  f("padding", _padding);
  f("exempt", _exempt);
}

// The axis is ignored, since each call sets all four sides.
void SafeAreaFit::Arrange(Axis) {
  const Ref<SceneObject> parent = Object().Parent();
  if (!parent) return;
  const Vector2 origin = UnscaledPosition(parent);
  const Rect safe = View::SafeArea();
  const Vector2 lower = safe.Min - origin - parent->transform().Area().Min;
  const Vector2 upper = parent->transform().Area().Max - (safe.Max - origin);
  // With the parent's left edge at -200 and the safe area's at -170, 30 are covered; a padding of
  // 10 makes the inset 40. An uncovered side gets no padding either.
  const auto inset = [](bool isOn, float covered, float padding) {
    return isOn && covered > 0 ? covered + padding : 0;
  };
  const Edges insets{inset(_left, lower.X, _padding.X), inset(_bottom, lower.Y, 0),
                     inset(_right, upper.X, _padding.X), inset(_top, upper.Y, _padding.Y)};
  transform().SetAnchors({{0, 0}, {1, 1}});
  transform().SetInsets(insets);
  // Negated insets cancel this object's own, which holds for its direct children.
  for (const Ref<SceneObject>& background : _exempt) {
    background->transform().SetAnchors({{0, 0}, {1, 1}});
    background->transform().SetInsets({-insets.Left, -insets.Bottom, -insets.Right, -insets.Top});
  }
}

}  // namespace Engine
