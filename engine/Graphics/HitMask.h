#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Math/Pixels.h"
#include "engine/Math/Vector2.h"

namespace Engine {

// One bit a pixel: whether it is at least half opaque. As text it is the lengths of its runs, row after row
// from the top, beginning with a clear one.
class HitMask {
 public:
  static std::string TextOf(const Picture& picture, PixelPoint corner, PixelSize size);
  // None when the runs do not fill that size exactly.
  static std::optional<HitMask> FromText(std::string_view text, PixelSize size);

  // (0, 0) is the lower left corner, (1, 1) the upper right one.
  bool IsSolidAt(Vector2 share) const;

 private:
  explicit HitMask(PixelSize size) : _size(size) {}

  PixelSize _size;
  std::vector<bool> _bits;
};

}  // namespace Engine
