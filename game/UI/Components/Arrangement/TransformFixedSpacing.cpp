#include "game/UI/Components/Arrangement/TransformFixedSpacing.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TransformFixedSpacing> RegisteredTransformFixedSpacing;

void TransformFixedSpacing::Refresh() {
  float steps = 0;
  for (int index = 0; index < Object().ChildCount(); index++) {
    SceneObject& child = Object().Child(index);
    Vector2 position = child.transform().Position();
    if (AllowNegativeXY || Spacing.X > 0) position.X = Spacing.X * steps;
    if (AllowNegativeXY || Spacing.Y > 0) position.Y = Spacing.Y * steps;
    child.transform().SetPosition(position);
    // Its own flag, so that a row that is lined up while hidden does not end up in one heap.
    if (IncludeInactive || child.IsActive()) steps++;
  }
}

void TransformFixedSpacing::Step() {
  if (RefreshPerFrame) Refresh();
}

void TransformFixedSpacing::Fields(FieldList& f) {
  f("refreshPerFrame", RefreshPerFrame);
  f("includeInactive", IncludeInactive);
  f("allowNegativeXY", AllowNegativeXY);
  f("spacing", Spacing);
}

}  // namespace Tovra
