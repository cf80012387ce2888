/*
 * Finds, lists and changes the children of a scene object. Only GetChildByName goes deeper than
 * the direct children.
 */
#include "game/Quelmar/QuelmarTransformExtensions.h"

using namespace Engine;

namespace Quelmar::QuelmarTransformExtensions {

Ref<SceneObject> GetChildByName(const SceneObject& parent, std::string_view name) {
  for (int index = 0; index < parent.ChildCount(); index++) {
    SceneObject& child = parent.Child(index);
    // Only an object without children can match. One that has the name but also children is passed
    // over, though its own children are still searched. Each branch is searched to its end before
    // the next, so the first match in that order wins.
    if (child.ChildCount() == 0 && child.Name() == name) return child;
    if (const Ref<SceneObject> found = GetChildByName(child, name)) return found;
  }
  return nullptr;
}

Ref<SceneObject> GetLastChild(const SceneObject& parent, bool includeInactive) {
  // Goes backwards, so the first that qualifies is the last child.
  for (int index = parent.ChildCount() - 1; index >= 0; index--) {
    if (includeInactive || parent.Child(index).IsActiveInTree()) return parent.Child(index);
  }
  return nullptr;
}

std::vector<Ref<SceneObject>> AllChildren(const SceneObject& parent) {
  std::vector<Ref<SceneObject>> children;
  parent.ForEachChild([&](SceneObject& child) { children.emplace_back(child); });
  return children;
}

void SetChildrenActive(Ref<SceneObject> parent, bool active) {
  // An empty reference is let through and does nothing.
  if (parent) parent->ForEachChild([active](SceneObject& child) { child.SetActive(active); });
}

SceneObject& ResetChildrenScale(SceneObject& parent, Vector2 scale) {
  parent.ForEachChild([scale](SceneObject& child) { child.transform().SetScale(scale); });
  return parent;
}

SceneObject& DestroyChildren(SceneObject& parent) {
  // Goes through DestroyAfter with no delay, where DestroyChildrenImmediate calls Destroy itself.
  parent.ForEachChild([](SceneObject& child) { child.DestroyAfter(0); });
  return parent;
}

SceneObject& DestroyChildrenImmediate(SceneObject& parent) {
  parent.ForEachChild([](SceneObject& child) { child.Destroy(); });
  return parent;
}

}  // namespace Quelmar::QuelmarTransformExtensions
