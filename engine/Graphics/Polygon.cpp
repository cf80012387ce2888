/*
 * Cuts a quad by straight lines and hands the remains back as quads. KeepSide walks round the
 * corners, keeps those on the inner side and lets Between make new ones where an edge crosses the
 * line; KeepInside does so for the sides of a rectangle.
 */
#include "engine/Graphics/Polygon.h"

#include <algorithm>
#include <utility>

namespace Engine {
namespace {

Vertex Between(const Vertex& from, const Vertex& to, float share) {
  // Endless positions give a share that is no number.
  if (!(share > 0)) return from;
  // The half rounds whole numbers to the nearest: from 10 to 20 at 0.25 is 12.5 and gives 13.
  const auto mix = [share]<class Number>(Number a, Number b) {
    return static_cast<Number>(a + (b - a) * share + 0.5f);
  };
  const ColorBytes a = from.paint.Tint;
  const ColorBytes b = to.paint.Tint;
  Vertex vertex{from.Position + (to.Position - from.Position) * share, mix(from.U, to.U), mix(from.V, to.V),
                from.paint};
  vertex.paint.Tint = {mix(a.R, b.R), mix(a.G, b.G), mix(a.B, b.B), mix(a.A, b.A)};
  return vertex;
}

}  // namespace

Polygon::Polygon(const Quad& quad) { std::ranges::copy(quad, _corners.begin()); }

// A fan around corner 0. Five corners give 0, 1, 2, 3 and 0, 3, 4, 4, where the repeated corner
// makes a triangle.
Quad Polygon::QuadAt(int index) const {
  const int first = 1 + 2 * index;
  return {_corners[0], _corners[first], _corners[first + 1], _corners[std::min(first + 2, _count - 1)]};
}

void Polygon::KeepSide(Vector2 point, Vector2 normal) {
  const auto depthOf = [&](const Vertex& vertex) {
    const Vector2 along = (vertex.Position - point) * normal;
    return along.X + along.Y;
  };
  // A copy, since _corners is rewritten while it is read.
  const auto corners = _corners;
  const int count = std::exchange(_count, 0);
  const auto keep = [this](const Vertex& vertex) {
    if (_count < MostCorners) _corners[_count++] = vertex;
  };
  for (int index = 0; index < count; index++) {
    const Vertex& from = corners[index];
    const Vertex& to = corners[(index + 1) % count];
    const float fromDepth = depthOf(from);
    const float toDepth = depthOf(to);
    // A corner on the line itself is kept once, and its edges add none.
    if (fromDepth >= 0) keep(from);
    // Always from the inside out, so that neighbours which share an edge get the very same corner.
    if (fromDepth > 0 && toDepth < 0) keep(Between(from, to, fromDepth / (fromDepth - toDepth)));
    if (fromDepth < 0 && toDepth > 0) keep(Between(to, from, toDepth / (toDepth - fromDepth)));
  }
}

void Polygon::KeepInside(const Rect& area, const Rect& bounds) {
  // Bounds already within a side spare that cut.
  if (bounds.Min.X < area.Min.X) KeepSide(area.Min, {1, 0});
  if (bounds.Min.Y < area.Min.Y) KeepSide(area.Min, {0, 1});
  if (bounds.Max.X > area.Max.X) KeepSide(area.Max, {-1, 0});
  if (bounds.Max.Y > area.Max.Y) KeepSide(area.Max, {0, -1});
}

}  // namespace Engine
