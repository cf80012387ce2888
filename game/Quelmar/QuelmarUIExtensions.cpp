/*
 * Sums for screens: where a world object lies on a canvas, how far a list must scroll to an item,
 * and how full a bar looks.
 */
#include "game/Quelmar/QuelmarUIExtensions.h"

#include <cmath>

#include "engine/Drawing/Canvas.h"
#include "engine/Drawing/View.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Search.h"
#include "game/Util/ScrollRectExtensions.h"

using namespace Engine;

namespace Quelmar::QuelmarUIExtensions {

Vector2 GetAnchorPositionFromWorld(const SceneObject& object, const SceneObject& element) {
  const Vector2 size = FindAbove<Canvas>(element)->transform().Size();
  // A viewport value of 0.5 gives 0. On a canvas 800 wide, 0.75 gives 600 - 400 = 200.
  return View::WorldToViewport(object.transform().WorldPosition()) * size - size * 0.5f;
}

void CenterToItem(const Ref<ScrollView>& scrollRect, const Ref<SceneObject>& item) {
  if (!scrollRect) return;
  const float y = Tovra::ScrollRectExtensions::NormalizedYForElement(scrollRect, item);
  scrollRect->SetNormalizedPosition({scrollRect->NormalizedPosition().X, y});
}

void SetProgress(Transform& bar, float fraction) {
  Rect anchors = bar.Anchors();
  // NaN, as from 0 / 0, empties the bar; finite values go in unclamped.
  anchors.Max.X = std::isfinite(fraction) ? fraction : 0;
  bar.SetAnchors(anchors);
}

}  // namespace Quelmar::QuelmarUIExtensions
