#pragma once

#include <vector>

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Engine {

// A smooth line through points around its object, measured along its length.
class BezierPath final : public Component {
 public:
  struct Point {
    Vector2 Position;
    // From the point, towards the next one; the line arrives from the opposite side. None makes a corner.
    Vector2 Handle;

    void Fields(FieldList& f);
  };

  // In the object's own units.
  float Length() const;
  // In the world. A share of 0 or less is the first point, 1 or more the last; without points, the object.
  Vector2 PointAt(float share) const;

  void Fields(FieldList& f);

 private:
  struct Sample {
    Vector2 Position;
    float Distance = 0;
  };

  const std::vector<Sample>& Samples() const;

  std::vector<Point> _points;
  mutable std::vector<Sample> _samples;
};

}  // namespace Engine
