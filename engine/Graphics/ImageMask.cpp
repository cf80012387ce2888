/*
 * Inverts a mask's placement, so that a point of the view leads to a share of the mask's area and
 * from there through the slices to the sprite.
 */
#include "engine/Graphics/ImageMask.h"

#include "engine/Graphics/Sprite.h"

namespace Engine {

std::optional<MaskShape> MaskShape::Of(const ImageMask& mask) {
  const Matrix sharesToView = mask.Placement * Matrix::Placing(mask.Area.Min, 0, mask.Area.Size());
  const std::optional<Matrix> viewToShares = sharesToView.Inverse();
  // A placement squashed flat has no inverse and covers nothing, like an empty area.
  if (!viewToShares || mask.Area.IsEmpty()) return std::nullopt;

  static const Sprite none;
  const Sprite& sprite = mask.sprite ? *mask.sprite : none;
  return MaskShape{.ViewToShares = *viewToShares,
                   .AreaSlices = Slices::SharesOf(mask.Area.Size(), sprite.Border),
                   .SpriteSlices = Slices::SharesOf(sprite.Size, sprite.Border),
                   .Visible = sprite.Visible,
                   .Coordinates = sprite.Coordinates,
                   .Page = sprite.Page,
                   .Inverted = mask.Inverted};
}

}  // namespace Engine
