/*
 * Joins the world bounds of the enabled drawables on active objects in the branch and turns the
 * result into the collider's offset and size. Without RefreshPerFrame nothing here calls Refresh,
 * so whoever changes the content has to.
 */
#include "game/UI/Components/Arrangement/FitColliderToChildren.h"

#include "engine/Drawing/Drawable.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<FitColliderToChildren> RegisteredFitColliderToChildren;

void FitColliderToChildren::Refresh() {
  BoxCollider& collider = FindOrAdd<BoxCollider>(Object());
  std::optional<Rect> drawn;
  AnyBelow(Object(), Among::Active, [&](SceneObject& object) {
    if (const Ref<Drawable> drawable = FindOn<Drawable>(object); drawable && drawable->IsEnabled()) {
      drawn = drawn ? drawn->Union(drawable->WorldBounds()) : drawable->WorldBounds();
    }
    // Nothing counts as found, so the search goes on through the whole branch.
    return false;
  });
  if (!drawn) {
    // With nothing drawn the collider shrinks to nothing on both axes, whatever FitX and FitY say.
    collider.Offset = collider.Size = {};
    return;
  }

  // The collider scales with its object, so it is measured in that object's units.
  const Vector2 center = transform().ToLocal(drawn->Center()) + Offset;
  const Vector2 span = transform().ToLocal(drawn->Max) - transform().ToLocal(drawn->Min);
  if (FitX) {
    collider.Offset.X = center.X;
    // A mirrored object makes the span negative, hence the absolute value. Padding is a total for
    // both sides: a span of 100 with 20 gives 120.
    collider.Size.X = std::abs(span.X) + Padding.X;
  }
  if (FitY) {
    collider.Offset.Y = center.Y;
    collider.Size.Y = std::abs(span.Y) + Padding.Y;
  }
}

void FitColliderToChildren::Step() {
  if (RefreshPerFrame) Refresh();
}

void FitColliderToChildren::Fields(FieldList& f) {
  f("refreshPerFrame", RefreshPerFrame);
  f("offset", Offset);
  f("padding", Padding);
  f("fitX", FitX);
  f("fitY", FitY);
}

}  // namespace Tovra
