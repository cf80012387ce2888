#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <vector>

#include "engine/Forward.h"
#include "engine/Graphics/ImageMask.h"
#include "engine/Math/Color.h"
#include "engine/Math/Matrix.h"
#include "engine/Math/Pixels.h"
#include "engine/Math/Rect.h"

namespace Engine {

// Every screen is this many units high; a wider one shows more at the sides. A window that is narrower than
// any screen shows the least width, and stays black above and below the picture.
inline constexpr float ReferenceHeight = 1080;
inline constexpr float LeastWidth = ReferenceHeight * 4 / 3;

constexpr bool IsNarrow(PixelSize screen) { return screen.Width * 3 < screen.Height * 4; }
constexpr float PixelsPerUnitOf(PixelSize screen) {
  return IsNarrow(screen) ? std::max(screen.Width, 1) / LeastWidth
                          : std::max(screen.Height, 1) / ReferenceHeight;
}
constexpr Vector2 ViewSizeOf(PixelSize screen) {
  const float pixelsPerUnit = PixelsPerUnitOf(screen);
  return IsNarrow(screen) ? Vector2{LeastWidth, screen.Height / pixelsPerUnit}
                          : Vector2{std::max(screen.Width, 1) / pixelsPerUnit, ReferenceHeight};
}

// What a quad does to its texture. It travels in the vertices, so a change of it ends no batch.
struct Paint {
  ColorBytes Tint{255, 255, 255, 255};
  std::uint8_t Greyscale = 0;
  // At 255 the quad adds its light and hides nothing.
  std::uint8_t Additive = 0;
  // For glyphs: the distance at which the letter's edge lies, and how far to either side it is blurred.
  // For sprites an edge of 255 leaves only their shape, in the tint.
  std::uint8_t Edge = 0;
  std::uint8_t EdgeBlur = 0;

  friend bool operator==(const Paint& a, const Paint& b) { return std::memcmp(&a, &b, sizeof a) == 0; }
};

struct Vertex {
  Vector2 Position;
  std::uint16_t U = 0;
  std::uint16_t V = 0;
  Paint paint;
};

// Counter-clockwise from the lower left corner.
using Quad = std::array<Vertex, 4>;

inline Quad MakeQuad(const Rect& area, const Rect& coordinates, Paint paint) {
  // All four at once: every sprite pays for this in every frame.
  using Floats = float __attribute__((vector_size(16)));
  using Integers = int __attribute__((vector_size(16)));
  Floats sides{coordinates.Min.X, coordinates.Min.Y, coordinates.Max.X, coordinates.Max.Y};
  sides = sides > 0 ? sides : 0;
  sides = sides < 1 ? sides : 1;
  const Integers packed = __builtin_convertvector(sides * 65535 + 0.5f, Integers);
  const std::uint16_t left = packed[0];
  const std::uint16_t bottom = packed[1];
  const std::uint16_t right = packed[2];
  const std::uint16_t top = packed[3];
  return {{{area.Min, left, bottom, paint},
           {{area.Max.X, area.Min.Y}, right, bottom, paint},
           {area.Max, right, top, paint},
           {{area.Min.X, area.Max.Y}, left, top, paint}}};
}

enum class Shading : std::uint8_t { Blended, Opaque, Glyphs };

// What neighbouring quads must share to be drawn by one call.
struct Material {
  Texture* texture = nullptr;
  Shading shading = Shading::Blended;

  friend bool operator==(const Material&, const Material&) = default;
};

struct Batch {
  Material material;
  std::size_t FirstQuad = 0;
  std::size_t QuadCount = 0;
  // Its place among the list's masks.
  std::optional<std::size_t> Mask;
};

enum class Visibility { None, Partial, Whole };

// The quads of one frame, back to front, but for those that nobody would see. It keeps its memory from
// frame to frame.
class DrawList {
 public:
  // The part of the plane that the screen shows.
  const Rect& View() const { return _view; }
  // What clip and mask leave of the view.
  const Rect& ShownArea() const { return _shown; }
  const Matrix& Placement() const { return _placement; }
  float PixelsPerUnit() const { return _pixelsPerUnit; }
  std::span<const Quad> Quads() const { return {_quads.data(), _quadCount}; }
  // With leftovers up to a size that seldom changes, for which the driver can keep its buffer.
  std::span<const Quad> PaddedQuads() const {
    return {_quads.data(), std::min((_quadCount / PaddingQuads + 1) * PaddingQuads, _quads.size())};
  }
  std::span<const Batch> Batches() const { return _batches; }
  std::span<const MaskShape> Masks() const { return _masks; }

  // Also undoes the five settings below, each of which holds for all that is added after it.
  void Begin(PixelSize screen, Vector2 viewCenter = {});
  // Areas and quads are given in this plane.
  void SetPlacement(const Matrix& placement) { _placement = placement; }
  void SetOpacity(float opacity) { _opacity = opacity >= 1 ? 255 : ShareToByte(opacity); }
  // In the plane of the view, whatever the placement. It ends no batch.
  void SetClip(const std::optional<Rect>& clip);
  // The mask is copied; none ends it.
  void SetMask(const ImageMask* mask);
  // What is added later will cover this part of the plane, so nothing that lies within it is drawn. An empty
  // one ends it.
  void SetCovered(const Rect& area) { _covered = area.IsEmpty() ? Nowhere : area; }

  void Add(Material material, std::span<const Quad> quads);
  // How much of that area is seen. What lies within one that is shown as it is needs no test of its own.
  Visibility VisibilityOf(const Rect& area) const;
  // For quads within such an area.
  void AddShown(Material material, std::span<const Quad> quads, const Matrix& placement);
  void Add(Material material, const Rect& area, const Rect& coordinates, const Paint& paint);
  // The nine cells into which the sides of the middle quad cut the outer one. Both are upright.
  void AddSlices(Material material, const Quad& outer, const Quad& middle);

 private:
  static constexpr std::size_t PaddingQuads = 512;
  static constexpr Rect Everywhere{{-1e30f, -1e30f}, {1e30f, 1e30f}};
  static constexpr Rect Nowhere{{1e30f, 1e30f}, {-1e30f, -1e30f}};

  void NarrowShownArea();
  bool Skips(const Rect& bounds) const;
  Quad& NewQuad();
  void KeepLastQuad(Material material, const Rect& bounds);
  void CutLastQuad(Material material, const Rect& bounds);
  void CountLastQuad(Material material);
  void FindBatchForLastQuad(Material material);

  Rect _view = Everywhere;
  Rect _maskBounds = Everywhere;
  Rect _shown = Everywhere;
  Rect _covered = Nowhere;
  Matrix _placement;
  std::uint8_t _opacity = 255;
  std::optional<Rect> _clip;
  std::optional<std::size_t> _mask;
  float _pixelsPerUnit = 1;
  // Never shrinks, because a vector would clear every quad before it is written.
  std::vector<Quad> _quads;
  std::size_t _quadCount = 0;
  std::vector<Batch> _batches;
  std::vector<MaskShape> _masks;
};

}  // namespace Engine
