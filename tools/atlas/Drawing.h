#pragma once

#include <string>

#include "engine/Graphics/Picture.h"
#include "engine/Math/Edges.h"
#include "engine/Math/Vector2.h"
#include "tools/atlas/DrawingSource.h"

namespace Tools {

// One SVG text, drawn. Its root element gives the size in units by "width" and "height" and may give the
// margins of a sliced sprite as data-border="left bottom right top", its pivot as data-pivot="x y" in
// shares from the lower left corner, and data-hit-mask="true" when touches are to follow its outline.
struct Drawing {
  std::string Name;
  Engine::Vector2 Size;
  Engine::Edges Border;
  Engine::Vector2 Pivot;
  bool HasHitMask = false;
  Engine::Picture Pixels;

  // Throws with the file's name when it cannot be drawn.
  static Drawing FromSvg(const DrawingSource& source, float pixelsPerUnit);
};

}  // namespace Tools
