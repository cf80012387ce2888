/*
 * Paints a checker of 16 pixel squares in developer builds and otherwise returns the picture
 * unpainted.
 */
#include "engine/Graphics/StandInPicture.h"

namespace Engine {

Picture StandInPicture(PixelSize size) {
  Picture picture(size);
#ifdef DEV_BUILD
  constexpr int Square = 16;
  constexpr ColorBytes Magenta{255, 0, 255, 255};
  constexpr ColorBytes Black{0, 0, 0, 255};
  for (int y = 0; y < size.Height; y++) {
    // Pixel (20, 5) gives 1 + 0, which is odd, so black.
    for (int x = 0; x < size.Width; x++) picture.At(x, y) = (x / Square + y / Square) % 2 ? Black : Magenta;
  }
#endif
  return picture;
}

}  // namespace Engine
