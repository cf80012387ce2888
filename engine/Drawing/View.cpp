#include "engine/Drawing/View.h"

#include "engine/Drawing/Camera.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Transform.h"

namespace Engine::View {

float PixelsPerUnit() { return PixelsPerUnitOf(Platform::Current().ScreenSize()); }

Vector2 Center() {
  const Ref<Camera> camera = Camera::Main();
  return camera ? camera->transform().WorldPosition() : Vector2{};
}

Vector2 Size() { return ViewSizeOf(Platform::Current().ScreenSize()); }

Rect Area() { return Rect::Around(Center(), Size()); }

Rect SafeArea() {
  const Rect pixels = Platform::Current().SafeArea();
  const Rect safe{PixelToWorld(pixels.Min), PixelToWorld(pixels.Max)};
  if (!IsNarrow(Platform::Current().ScreenSize())) return safe;
  // Nothing is composed for what such a window shows above and below.
  return safe.Intersection(Rect::Around(Center(), {LeastWidth, ReferenceHeight}));
}

AspectBand Band() {
  const PixelSize size = Platform::Current().ScreenSize();
  if (size.Width * 100 < size.Height * 136) return AspectBand::Tablet;
  // 1.78 takes in the screens that are called 16:9 and miss it by a pixel, such as 1366 by 768.
  return size.Width * 100 <= size.Height * 178 ? AspectBand::Phone : AspectBand::Wide;
}

Vector2 PixelToWorld(Vector2 pixel) { return Area().Min + pixel * (1 / PixelsPerUnit()); }

Vector2 WorldToPixel(Vector2 point) { return (point - Area().Min) * PixelsPerUnit(); }

Vector2 ViewportToWorld(Vector2 share) { return Area().PointAt(share); }

Vector2 WorldToViewport(Vector2 point) { return Area().ShareOf(point); }

}  // namespace Engine::View
