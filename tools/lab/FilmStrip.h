#pragma once

#include <algorithm>
#include <functional>

#include "engine/Graphics/Picture.h"

namespace Tools::Lab {

inline constexpr int FramesOfFilmStrip = 12;

// So many pictures of that size, in rows of three.
inline Engine::Picture DrawFilmStrip(Engine::PixelSize size,
                                     const std::function<Engine::Picture()>& drawNext) {
  constexpr int Columns = 3;
  const auto [width, height] = size;
  Engine::Picture strip({Columns * width, FramesOfFilmStrip / Columns * height});
  for (int frame = 0; frame < FramesOfFilmStrip; frame++) {
    const Engine::Picture picture = drawNext();
    for (int y = 0; y < height; y++) {
      std::ranges::copy(picture.Pixels().subspan(static_cast<std::size_t>(y) * width, width),
                        &strip.At(frame % Columns * width, frame / Columns * height + y));
    }
  }
  return strip;
}

}  // namespace Tools::Lab
