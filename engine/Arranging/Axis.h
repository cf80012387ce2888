/*
 * Lets layout code be written once for both directions: the axis selects the X or Y of a vector,
 * or the pair of edges that lie along it.
 */
#pragma once

#include "engine/Math/Edges.h"
#include "engine/Math/Vector2.h"

namespace Engine {

enum class Axis { Horizontal, Vertical };
constexpr auto EnumNames(Axis) { return "Horizontal, Vertical"; }

constexpr Axis Other(Axis axis) { return axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal; }
constexpr float Along(Axis axis, Vector2 vector) { return axis == Axis::Horizontal ? vector.X : vector.Y; }
// Both sides together.
constexpr float Along(Axis axis, const Edges& edges) {
  // Left 10 and Right 20 give 30.
  return axis == Axis::Horizontal ? edges.Left + edges.Right : edges.Bottom + edges.Top;
}

}  // namespace Engine
