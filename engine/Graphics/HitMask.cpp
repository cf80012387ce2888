/*
 * Stores which pixels of a picture part are solid as run lengths, and answers from them whether a
 * point hits. TextOf writes the runs, FromText unfolds them into one bit a pixel, and IsSolidAt
 * looks one up.
 */
#include "engine/Graphics/HitMask.h"

#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "engine/Graphics/Picture.h"

namespace Engine {
namespace {

constexpr int LeastSolidAlpha = 128;

// A share of 1 over 4 pixels gives 4, so it is capped at 3; a share that is no number gives 0.
int PixelAt(float share, int pixels) {
  return share > 0 ? std::min(static_cast<int>(std::min(share, 1.0f) * pixels), pixels - 1) : 0;
}

}  // namespace

std::string HitMask::TextOf(const Picture& picture, PixelPoint corner, PixelSize size) {
  std::string text;
  bool solid = false;
  int run = 0;
  for (int y = 0; y < size.Height; y++) {
    for (int x = 0; x < size.Width; x++, run++) {
      // A change writes the finished run: clear, clear, solid gives "2 1", and a lone solid pixel
      // "0 1".
      if ((picture.At(corner.X + x, corner.Y + y).A >= LeastSolidAlpha) == solid) continue;
      text += std::to_string(run) + " ";
      solid = !solid;
      run = 0;
    }
  }
  return text + std::to_string(run);
}

std::optional<HitMask> HitMask::FromText(std::string_view text, PixelSize size) {
  if (size.Width < 1 || size.Height < 1) return std::nullopt;
  HitMask mask(size);
  std::int64_t missing = std::int64_t{size.Width} * size.Height;
  mask._bits.reserve(missing);
  for (bool solid = false; !text.empty(); solid = !solid) {
    const std::string_view word = text.substr(0, text.find(' '));
    const auto run = ParseNumber<int>(word);
    // Checked before inserting, so the bits never outgrow the size.
    if (!run || *run < 0 || *run > missing) return std::nullopt;
    mask._bits.insert(mask._bits.end(), *run, solid);
    missing -= *run;
    text.remove_prefix(std::min(word.size() + 1, text.size()));
  }
  if (missing > 0) return std::nullopt;
  return mask;
}

bool HitMask::IsSolidAt(Vector2 share) const {
  // Shares count upwards but rows downwards.
  const std::size_t row = PixelAt(1 - share.Y, _size.Height);
  return _bits[row * _size.Width + PixelAt(share.X, _size.Width)];
}

}  // namespace Engine
