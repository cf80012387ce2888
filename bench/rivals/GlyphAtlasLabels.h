#pragma once

#include <array>
#include <memory>
#include <string_view>

#include "engine/Math/Pixels.h"
#include "engine/Math/Vector2.h"

namespace Bench {

// The labels that both sides show.
namespace Labels {

inline constexpr int Count = 500;
inline constexpr int Size = 24;
inline constexpr Engine::PixelSize Screen{1280, 720};

using Buffer = std::array<char, 16>;

// Another in every frame.
std::string_view TextOf(int label, int frame, Buffer& buffer);
Engine::Vector2 PlaceOf(int label);

}  // namespace Labels

// The labels as plain quads from one atlas of letters, drawn by one call in a window of their own.
class GlyphAtlasLabels {
 public:
  // Needs the video system started.
  explicit GlyphAtlasLabels(std::string_view fontBytes);
  ~GlyphAtlasLabels();

  // Leaves its own graphics context current.
  void DrawFrame(int frame, int labels = Labels::Count);

 private:
  struct Parts;

  std::unique_ptr<Parts> _parts;
};

}  // namespace Bench
