/*
 * Packs rectangles into a page on shelves, each as high as the one that opened it. Place takes the
 * lowest shelf with room, or else opens another after those in use, and gives nothing when that
 * does not fit.
 */
#include "engine/Graphics/ShelfPacker.h"

#include <algorithm>

namespace Engine {

std::optional<PixelPoint> ShelfPacker::Place(PixelSize size) {
  Shelf* lowest = nullptr;
  for (Shelf& shelf : _shelves) {
    const bool fits = size.Height <= shelf.Height && shelf.Next.X + size.Width <= _page.Width;
    // Height 8 goes on a shelf of 10 rather than one of 20, which wastes less.
    if (fits && (!lowest || shelf.Height < lowest->Height)) lowest = &shelf;
  }
  if (!lowest) {
    if (size.Width > _page.Width || _used.Height + size.Height > _page.Height) return std::nullopt;
    lowest = &_shelves.emplace_back(Shelf{{0, _used.Height}, size.Height});
    _used.Height += size.Height;
  }
  const PixelPoint place = lowest->Next;
  lowest->Next.X += size.Width;
  _used.Width = std::max(_used.Width, lowest->Next.X);
  return place;
}

}  // namespace Engine
