#pragma once

#include <optional>

#include "engine/Forward.h"
#include "engine/Graphics/Slices.h"
#include "engine/Math/Matrix.h"

namespace Engine {

// Lets through as much of what is drawn as a sprite, drawn sliced over an area, would cover.
struct ImageMask {
  // Without one the mask is the whole area.
  const Sprite* sprite = nullptr;
  Rect Area;
  Matrix Placement;
  // Cuts a hole instead.
  bool Inverted = false;
};

// A mask as the renderer needs it: the way from a point of the view to a pixel of a page.
struct MaskShape {
  // None when the mask covers nothing.
  static std::optional<MaskShape> Of(const ImageMask& mask);

  Matrix ViewToShares;
  Slices AreaSlices;
  Slices SpriteSlices;
  Rect Visible;
  Rect Coordinates;
  Texture* Page = nullptr;
  bool Inverted = false;

  friend bool operator==(const MaskShape&, const MaskShape&) = default;
};

}  // namespace Engine
