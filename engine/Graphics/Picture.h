#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Math/Color.h"
#include "engine/Math/Pixels.h"

namespace Engine {

// Pixels in memory, top row first. Their colours are multiplied by their opacity only after Premultiply, and
// on the pages of an atlas, whose builder calls it.
class Picture {
 public:
  Picture() = default;
  // Wholly transparent.
  explicit Picture(PixelSize size);

  PixelSize Size() const { return _size; }
  ColorBytes At(int x, int y) const { return _pixels[Index(x, y)]; }
  ColorBytes& At(int x, int y) { return _pixels[Index(x, y)]; }
  std::span<const ColorBytes> Pixels() const { return _pixels; }
  std::span<ColorBytes> Pixels() { return _pixels; }
  std::string ToPng() const;

  // Leaves arbitrary pixels, and keeps the memory when there is enough.
  void Resize(PixelSize size);
  void FlipVertically();
  // For the graphics card: otherwise filtering would mix the colour of transparent pixels into every edge.
  void Premultiply();

 private:
  std::size_t Index(int x, int y) const { return static_cast<std::size_t>(y) * _size.Width + x; }

  PixelSize _size;
  std::vector<ColorBytes> _pixels;
};

}  // namespace Engine
