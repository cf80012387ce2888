/*
 * Decides from the gap between a rectangle and the view whether a branch is shown, and passes each
 * change on to the draw order and the clip drivers below.
 */
#include "engine/Drawing/ViewCulling.h"

#include "engine/Clips/ClipDriver.h"
#include "engine/Core/Guarded.h"
#include "engine/Drawing/DrawOrder.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"

namespace Engine {

const ComponentRegistration<ViewCulling> RegisteredViewCulling;

std::optional<bool> ViewCulling::Hides(const SceneObject& object) {
  std::optional<bool> hides;
  for (const SceneObject* next = &object; next; next = next->Parent().Get()) {
    for (const std::unique_ptr<Component>& component : next->Components()) {
      if (&component->Class() != &ClassOf<ViewCulling>()) continue;
      // One culling out of view is enough to hide the object, however many others are in view.
      if (!static_cast<const ViewCulling&>(*component)._isInView) return true;
      hides = false;
    }
  }
  return hides;
}

void ViewCulling::Enabled() {
  // Disabling does not take it off the list, so enabling it again must not add it twice.
  if (!std::exchange(_isListed, true)) DrawOrder::Current().Watch(*this);
}

void ViewCulling::Fields(FieldList& f) {
  f("margin", Margin);
  f("slack", Slack);
}

// The larger gap of the two axes decides, since being apart on one is enough. Upright and
// unscaled, a width of 200 with Margin 120 reaches 220; its center 1000 from that of a view 1200
// wide leaves 1000 - 220 - 600 = 180.
float ViewCulling::GapTo(const Rect& view) const {
  const Matrix& world = transform().World();
  const Vector2 half = transform().Area().Size() * 0.5f;
  const Vector2 distance = world.Point(transform().Area().Center()) - view.Center();
  const Vector2 reach{std::abs(world.Right.X) * half.X + std::abs(world.Up.X) * half.Y + Margin,
                      std::abs(world.Right.Y) * half.X + std::abs(world.Up.Y) * half.Y + Margin};
  return std::max(std::abs(distance.X) - reach.X - view.Width() / 2,
                  std::abs(distance.Y) - reach.Y - view.Height() / 2);
}

// Wider limits than Follow has: with Slack 50, a shown branch must go at a gap of 100 and a hidden
// one must come below 0, while Follow parts them at 50.
bool ViewCulling::MustChange(const Rect& view) const {
  return _isInView ? GapTo(view) >= 2 * Slack : GapTo(view) < 0;
}

void ViewCulling::SetInView(bool isInView) {
  if (std::exchange(_isInView, isInView) == isInView) return;
  const Ref<SceneObject> parent = Object().Parent();
  parent ? World::Current().NoteChangeBelow(*parent) : World::Current().NoteChange();
  // Posing may switch objects on and off, but leaves the tree as it is.
  AnyBelow(Object(), Among::Active, [](SceneObject& object) {
    for (const std::unique_ptr<Component>& component : object.Components()) {
      // Asked anew for each object, as another culling further down may still hide it. There is
      // always an answer, because this culling is above them all.
      if (auto* driver = dynamic_cast<ClipDriver*>(component.get())) driver->SetCulled(*Hides(object));
    }
    return false;
  });
  if (isInView) Guarded([this] { return Describe(*this); }, [this] { OnEnteredView.Raise(); });
}

}  // namespace Engine
