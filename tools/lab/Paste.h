/*
 * Copies a picture row by row into a larger one, which must have room for all of it from that
 * corner on.
 */
#pragma once

#include <algorithm>

#include "engine/Graphics/Picture.h"

namespace Tools::Lab {

inline void Paste(const Engine::Picture& picture, Engine::Picture& sheet, int left, int top) {
  const auto [width, height] = picture.Size();
  for (int y = 0; y < height; y++) {
    std::ranges::copy(picture.Pixels().subspan(static_cast<std::size_t>(y) * width, width),
                      &sheet.At(left, top + y));
  }
}

}  // namespace Tools::Lab
