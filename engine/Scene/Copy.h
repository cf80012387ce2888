#pragma once

#include <memory>

#include "engine/Scene/Search.h"

namespace Engine {

// A copy of the whole branch, field by field, whose references into the branch lead to their own copies. It
// stands outside the tree, so it can be set up before anything in it is created.
std::unique_ptr<SceneObject> Copy(const SceneObject& branch);

// The same in two steps, for what may never be needed: an object with the branch's name and placement, and
// later all that the branch has. Until then the object has to be inactive.
std::unique_ptr<SceneObject> CopyPlace(const SceneObject& branch);
void CopyContent(const SceneObject& branch, SceneObject& place);

// A copy as the parent's last child, in the original's local placement.
inline SceneObject& Instantiate(const SceneObject& branch, SceneObject& parent) {
  return parent.Adopt(Copy(branch));
}

// Copies the component's object and answers the component's copy.
template <std::derived_from<Component> T>
T& Instantiate(const T& component, SceneObject& parent) {
  std::unique_ptr<SceneObject> copy = Copy(component.Object());
  T& twin = *FindOn<T>(*copy);
  parent.Adopt(std::move(copy));
  return twin;
}

}  // namespace Engine
