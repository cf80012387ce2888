#pragma once

#include "engine/Arranging/Axis.h"
#include "engine/Math/Rect.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Tweens/Tween.h"

namespace Engine {
class ScrollView;
}

// Where a scroll view stands to show one of its elements, and gentle ways there. Its position is normalised:
// from 0 at the left and lower end to 1 at the right and upper one.
namespace Tovra::ScrollRectExtensions {

using ScrollRect = Engine::Ref<Engine::ScrollView>;
using Element = Engine::Ref<Engine::SceneObject>;

// These centre the element, which may stand at any depth of the content. 0 without a view; without an element
// it stays where it is.
float NormalizedXForElement(const ScrollRect& scrollRect, const Element& element);
float NormalizedYForElement(const ScrollRect& scrollRect, const Element& element);
// This puts a direct child of the content at the top. 1 for anything else, and where nothing is hidden.
float NormalizedYToShowElementAtTop(const ScrollRect& scrollRect, const Element& element);
// This puts an element at any depth at the left. 0 for none.
float NormalizedXToShowElementAtLeft(const ScrollRect& scrollRect, const Element& element);

// What share of the whole way the distance is. 0 where there is no way to go.
float NormalizeScrollDistance(const Engine::ScrollView& scrollRect, Engine::Axis axis, float distance);
// The box around the element in the plane of an object above it. Empty without an element.
Engine::Rect TransformBoundsTo(const Element& element, const Engine::Transform& target);

// Each takes the place of the view's last one, and ends when a finger drags the view.
Engine::Tween ScrollXTo(const ScrollRect& scrollRect, const Element& element, float seconds);
Engine::Tween ScrollXToLeft(const ScrollRect& scrollRect, const Element& element, float seconds);
Engine::Tween ScrollYTo(const ScrollRect& scrollRect, const Element& element, float seconds);
Engine::Tween ScrollYToTop(const ScrollRect& scrollRect, const Element& element, float seconds);
// Along one axis, to a position.
Engine::Tween ScrollTo(const ScrollRect& scrollRect, Engine::Axis axis, float position, float seconds);

}  // namespace Tovra::ScrollRectExtensions
