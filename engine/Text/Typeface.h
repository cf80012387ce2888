#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/Math/Pixels.h"
#include "engine/Math/Rect.h"

namespace Engine {

// A letter as the distance of each pixel from its outline, which draws sharply at any size.
struct DistanceField {
  static constexpr int PixelsPerEm = 64;
  // How many pixels to either side of the outline the distances reach.
  static constexpr int Spread = 10;
  static constexpr std::uint8_t OnOutline = 128;

  PixelSize Size;
  // Top row first; higher is further inside.
  std::vector<std::uint8_t> Distances;
  // In ems from the pen.
  Rect Area;
};

// One font file. All measures are in ems.
class Typeface {
 public:
  // Throws when the bytes are no font.
  Typeface(const std::string& name, std::string bytes);
  Typeface(Typeface&&) noexcept;
  ~Typeface();

  bool Has(char32_t character) const;
  float Advance(char32_t character) const;
  float Kerning(char32_t left, char32_t right) const;
  DistanceField Render(char32_t character) const;

 private:
  struct Handles;

  std::unique_ptr<Handles> _handles;
};

}  // namespace Engine
