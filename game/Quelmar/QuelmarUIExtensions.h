#pragma once

#include "engine/Forward.h"
#include "engine/Math/Vector2.h"

namespace Quelmar::QuelmarUIExtensions {

// Where the object is seen, from the middle of the element's canvas. Throws when that has no canvas.
Engine::Vector2 GetAnchorPositionFromWorld(const Engine::SceneObject& object,
                                           const Engine::SceneObject& element);

// Moves the right anchor of a bar that fills from the left. What is no finite number counts as 0.
void SetProgress(Engine::Transform& bar, float fraction);

}  // namespace Quelmar::QuelmarUIExtensions
