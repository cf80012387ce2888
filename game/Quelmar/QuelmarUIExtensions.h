#pragma once

#include "engine/Core/Ref.h"
#include "engine/Forward.h"
#include "engine/Math/Vector2.h"

namespace Engine {
class ScrollView;
}

namespace Quelmar::QuelmarUIExtensions {

// Where the object is seen, from the middle of the element's canvas. Throws when that has no canvas.
Engine::Vector2 GetAnchorPositionFromWorld(const Engine::SceneObject& object,
                                           const Engine::SceneObject& element);

// Scrolls up or down until the item stands in the middle of the view.
void CenterToItem(const Engine::Ref<Engine::ScrollView>& scrollRect,
                  const Engine::Ref<Engine::SceneObject>& item);

// Moves the right anchor of a bar that fills from the left. What is no finite number counts as 0.
void SetProgress(Engine::Transform& bar, float fraction);

}  // namespace Quelmar::QuelmarUIExtensions
