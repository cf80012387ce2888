#include "game/Quelmar/QuelmarTransformExtensions.h"

using namespace Engine;

namespace Quelmar::QuelmarTransformExtensions {

void SetChildrenActive(Ref<SceneObject> parent, bool active) {
  if (parent) parent->ForEachChild([active](SceneObject& child) { child.SetActive(active); });
}

SceneObject& DestroyChildren(SceneObject& parent) {
  parent.ForEachChild([](SceneObject& child) { child.DestroyAfter(0); });
  return parent;
}

SceneObject& DestroyChildrenImmediate(SceneObject& parent) {
  parent.ForEachChild([](SceneObject& child) { child.Destroy(); });
  return parent;
}

}  // namespace Quelmar::QuelmarTransformExtensions
