#pragma once

#include "engine/Drawing/DrawScope.h"
#include "engine/Math/Edges.h"

namespace Engine {

// Says that nothing shines through its object's picture. What is drawn before that and lies wholly behind it
// is left out, as long as the picture is opaque.
class Cover final : public DrawScope {
 public:
  // In the plane of the view. Empty while it stands askew.
  Rect Area() const;

  void Fields(FieldList& f);

 private:
  // The outer part with shadow and round corners, which does let something through.
  Edges _rim;
};

}  // namespace Engine
