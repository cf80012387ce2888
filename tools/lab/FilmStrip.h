#pragma once

#include <functional>

#include "tools/lab/Paste.h"

namespace Tools::Lab {

inline constexpr int FramesOfFilmStrip = 12;

// So many pictures of that size, in rows of three.
inline Engine::Picture DrawFilmStrip(Engine::PixelSize size,
                                     const std::function<Engine::Picture()>& drawNext) {
  constexpr int Columns = 3;
  const auto [width, height] = size;
  Engine::Picture strip({Columns * width, FramesOfFilmStrip / Columns * height});
  for (int frame = 0; frame < FramesOfFilmStrip; frame++) {
    Paste(drawNext(), strip, frame % Columns * width, frame / Columns * height);
  }
  return strip;
}

}  // namespace Tools::Lab
