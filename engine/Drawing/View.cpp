/*
 * Converts between pixels, world and viewport, asking the platform and the main camera afresh at
 * each call. Pixels are counted over the whole window, the viewport only over the area that is
 * shown, so the two differ where a narrow screen has black bars.
 */
#include "engine/Drawing/View.h"

#include "engine/Drawing/Camera.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Transform.h"

namespace Engine::View {
namespace {

// With what a narrow one leaves black above and below.
Rect Window() { return Rect::Around(Center(), ViewSizeOf(Platform::Current().ScreenSize())); }

}  // namespace

float PixelsPerUnit() { return PixelsPerUnitOf(Platform::Current().ScreenSize()); }

Vector2 Center() {
  const Ref<Camera> camera = Camera::Main();
  return camera ? camera->transform().WorldPosition() : Vector2{};
}

Vector2 Size() {
  const Vector2 window = ViewSizeOf(Platform::Current().ScreenSize());
  return {window.X, std::min(window.Y, ReferenceHeight)};
}

Rect Area() { return Rect::Around(Center(), Size()); }

// The platform's pixels may reach into the black bars, so the result is cut to the shown area.
Rect SafeArea() {
  const Rect pixels = Platform::Current().SafeArea();
  return Rect{PixelToWorld(pixels.Min), PixelToWorld(pixels.Max)}.Intersection(Area());
}

// Whole numbers keep the limits exact: 1024 by 768 gives 102400 < 104448, a Tablet, while 136 by
// 100 is already a Phone.
AspectBand Band() {
  const PixelSize size = Platform::Current().ScreenSize();
  if (size.Width * 100 < size.Height * 136) return AspectBand::Tablet;
  // 1.78 takes in the screens that are called 16:9 and miss it by a pixel, such as 1366 by 768.
  return size.Width * 100 <= size.Height * 178 ? AspectBand::Phone : AspectBand::Wide;
}

Vector2 PixelToWorld(Vector2 pixel) { return Window().Min + pixel * (1 / PixelsPerUnit()); }

Vector2 WorldToPixel(Vector2 point) { return (point - Window().Min) * PixelsPerUnit(); }

Vector2 ViewportToWorld(Vector2 share) { return Area().PointAt(share); }

Vector2 WorldToViewport(Vector2 point) { return Area().ShareOf(point); }

}  // namespace Engine::View
