#pragma once

#include <optional>
#include <vector>

#include "engine/Math/Pixels.h"

namespace Engine {

// Finds room for rectangles on a page, in rows. It packs tightest when the tallest come first.
class ShelfPacker {
 public:
  explicit ShelfPacker(PixelSize page) : _page(page) {}

  // The upper left part of the page that holds everything placed so far.
  PixelSize UsedSize() const { return _used; }

  // None when the page has no room left for it.
  std::optional<PixelPoint> Place(PixelSize size);

 private:
  struct Shelf {
    PixelPoint Next;
    int Height = 0;
  };

  PixelSize _page;
  PixelSize _used;
  std::vector<Shelf> _shelves;
};

}  // namespace Engine
