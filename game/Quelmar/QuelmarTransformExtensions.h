#pragma once

#include "engine/Scene/Search.h"

// What screens do with all the children of an object.
namespace Quelmar::QuelmarTransformExtensions {

// Does nothing for none.
void SetChildrenActive(Engine::Ref<Engine::SceneObject> parent, bool active);
// At the end of the frame.
Engine::SceneObject& DestroyChildren(Engine::SceneObject& parent);
Engine::SceneObject& DestroyChildrenImmediate(Engine::SceneObject& parent);

}  // namespace Quelmar::QuelmarTransformExtensions
