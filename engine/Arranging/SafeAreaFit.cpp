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
}

void SafeAreaFit::Arrange(Axis) {
  const Ref<SceneObject> parent = Object().Parent();
  if (!parent) return;
  const Vector2 origin = UnscaledPosition(parent);
  const Rect safe = View::SafeArea();
  const Vector2 lower = safe.Min - origin - parent->transform().Area().Min;
  const Vector2 upper = parent->transform().Area().Max - (safe.Max - origin);
  const auto inset = [](bool isOn, float covered) { return isOn ? std::max(covered, 0.0f) : 0; };
  transform().SetAnchors({{0, 0}, {1, 1}});
  transform().SetInsets(
      {inset(_left, lower.X), inset(_bottom, lower.Y), inset(_right, upper.X), inset(_top, upper.Y)});
}

}  // namespace Engine
