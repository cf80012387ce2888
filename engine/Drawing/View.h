#pragma once

#include "engine/Math/Rect.h"

namespace Engine {

// By width over height: below 1.36, up to and including 16:9, and wider.
enum class AspectBand { Tablet, Phone, Wide };

}  // namespace Engine

// The part of the world that the screen shows: around the main camera, or without one around the origin.
// Pixels count from the lower left corner; the viewport runs from 0 to 1 on both axes.
namespace Engine::View {

float PixelsPerUnit();
Vector2 Center();
Vector2 Size();
Rect Area();
// What no notch or rounded corner covers.
Rect SafeArea();
AspectBand Band();

Vector2 PixelToWorld(Vector2 pixel);
Vector2 WorldToPixel(Vector2 point);
Vector2 ViewportToWorld(Vector2 share);
Vector2 WorldToViewport(Vector2 point);

}  // namespace Engine::View
