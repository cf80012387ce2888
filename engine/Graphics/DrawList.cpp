/*
 * Turns the quads of a frame into one array of placed vertices and a row of batches over it. Begin
 * resets the settings and counts and has to come first; a setting then applies to what is added
 * later. Add places a quad, drops it if nothing of it would show, fades it and cuts it to the
 * clip, after which it joins the last batch or starts a new one. The private steps work on the
 * last quad in the array, so one quad must be counted or taken back before the next is made.
 */
#include "engine/Graphics/DrawList.h"

#include <algorithm>
#include <bit>

#include "engine/Graphics/Polygon.h"
#include "engine/Graphics/Texture.h"

namespace Engine {
namespace {

using Floats = float __attribute__((vector_size(16)));

// Two corners: x, y, x, y. They move as two numbers of double the size, because the compiler would take them
// apart into four.
using Corners = double __attribute__((vector_size(16)));

inline Floats Joined(Vector2 first, Vector2 second) {
  return reinterpret_cast<Floats>(Corners{std::bit_cast<double>(first), std::bit_cast<double>(second)});
}

// The least and most are first taken between the pairs, then between the two corners that remain.
// Corners (1, 5), (4, 2), (3, 0) and (2, 6) leave (1, 0) and (2, 2), hence a minimum of (1, 0).
inline Rect BoundsOf(Floats some, Floats others) {
  const auto least = [](Floats a, Floats b) { return a < b ? a : b; };
  const auto most = [](Floats a, Floats b) { return a > b ? a : b; };
  const auto swapped = [](Floats corners) { return __builtin_shufflevector(corners, corners, 2, 3, 0, 1); };
  const Floats low = least(least(some, others), swapped(least(some, others)));
  const Floats high = most(most(some, others), swapped(most(some, others)));
  return {{low[0], low[1]}, {high[0], high[1]}};
}

inline Rect BoundsOf(const Quad& quad) {
  return BoundsOf(Joined(quad[0].Position, quad[1].Position), Joined(quad[2].Position, quad[3].Position));
}

// A corner becomes x times right plus y times up plus origin: (2, 3) with right (0, 1), up (-1, 0)
// and origin (10, 10) lands at (7, 12).
inline std::array<Floats, 2> Placed(Floats lower, Floats upper, const Matrix& placement) {
  const Floats right = Joined(placement.Right, placement.Right);
  const Floats up = Joined(placement.Up, placement.Up);
  const Floats origin = Joined(placement.Origin, placement.Origin);
  const auto place = [&](Floats corners) {
    return __builtin_shufflevector(corners, corners, 0, 0, 2, 2) * right +
           __builtin_shufflevector(corners, corners, 1, 1, 3, 3) * up + origin;
  };
  return {place(lower), place(upper)};
}

inline std::array<Floats, 2> Placed(const Quad& given, const Matrix& placement) {
  return Placed(Joined(given[0].Position, given[1].Position), Joined(given[2].Position, given[3].Position),
                placement);
}

inline void MoveCorners(Quad& quad, std::array<Floats, 2> corners) {
  const auto lower = reinterpret_cast<Corners>(corners[0]);
  const auto upper = reinterpret_cast<Corners>(corners[1]);
  quad[0].Position = std::bit_cast<Vector2>(lower[0]);
  quad[1].Position = std::bit_cast<Vector2>(lower[1]);
  quad[2].Position = std::bit_cast<Vector2>(upper[0]);
  quad[3].Position = std::bit_cast<Vector2>(upper[1]);
}

// Nearly all quads that are cut stand upright, as their coordinates do, and then only their sides move. False
// for any other. The area must overlap the quad.
bool TrimUpright(Quad& quad, const Rect& area) {
  const Vertex from = quad[0];
  const Vertex to = quad[2];
  // A corner must share x and U with one end of the diagonal, and y and V with the other. A
  // slanted quad or one of uneven paint fails here.
  const auto joins = [&](const Vertex& corner, const Vertex& x, const Vertex& y) {
    return corner.Position == Vector2{x.Position.X, y.Position.Y} && corner.U == x.U && corner.V == y.V &&
           corner.paint == from.paint;
  };
  if (!joins(quad[1], to, from) || !joins(quad[3], from, to) || !(to.paint == from.paint)) return false;
  const auto trimmed = [&](Vertex corner) {
    corner.Position = {std::clamp(corner.Position.X, area.Min.X, area.Max.X),
                       std::clamp(corner.Position.Y, area.Min.Y, area.Max.Y)};
    const Vector2 share = Rect{from.Position, to.Position}.ShareOf(corner.Position);
    // Endless positions give a share that is no number.
    const auto mix = [](std::uint16_t a, std::uint16_t b, float part) {
      // Cut at 4, a side from 0 to 10 with coordinates from 0 to 1000 gets 400. The half rounds,
      // and a mirrored side, where b is below a, works as well.
      return static_cast<std::uint16_t>(part > 0 ? a + (b - a) * part + 0.5f : a);
    };
    corner.U = mix(from.U, to.U, share.X);
    corner.V = mix(from.V, to.V, share.Y);
    return corner;
  };
  const Vertex start = trimmed(from);
  const Vertex end = trimmed(to);
  quad = {start,
          {{end.Position.X, start.Position.Y}, end.U, start.V, from.paint},
          end,
          {{start.Position.X, end.Position.Y}, start.U, end.V, from.paint}};
  return true;
}

// Rounds to the nearest, so an opacity of 255 changes nothing, while an alpha of 1 vanishes at 127
// and stays at 128.
std::uint8_t Faded(std::uint8_t alpha, std::uint8_t opacity) { return (alpha * opacity + 127) / 255; }

bool HidesAll(const Vertex& vertex) { return vertex.paint.Tint.A == 255 && vertex.paint.Additive == 0; }

// Plain white is also found on the page that is being drawn with, which saves two changes of texture.
bool BorrowWhite(Quad& quad, Material wanted, Material current) {
  if (!wanted.texture || !wanted.texture->IsPlainWhite() || wanted.shading != current.shading) return false;
  if (!current.texture || !current.texture->WhitePixel()) return false;
  // The middle of the white pixel, packed by MakeQuad like other coordinates. With all four
  // corners there, the whole quad samples one spot.
  const Vector2 spot = current.texture->Coordinates(*current.texture->WhitePixel(), {1, 1}).Center();
  const Vertex white = MakeQuad({}, {spot, spot}, {})[0];
  for (Vertex& vertex : quad) vertex = {vertex.Position, white.U, white.V, vertex.paint};
  return true;
}

}  // namespace

void DrawList::Begin(PixelSize screen, Vector2 viewCenter) {
  _pixelsPerUnit = PixelsPerUnitOf(screen);
  _view = Rect::Around(viewCenter, ViewSizeOf(screen));
  _placement = {};
  _opacity = 255;
  _clip.reset();
  _covered = Nowhere;
  _mask.reset();
  _maskBounds = Everywhere;
  NarrowShownArea();
  _quadCount = 0;
  _batches.clear();
  // Room for a busy screen, so that a list which scrolls more into sight allocates nothing.
  _batches.reserve(512);
  _masks.clear();
}

void DrawList::SetClip(const std::optional<Rect>& clip) {
  if (_clip == clip) return;
  _clip = clip;
  NarrowShownArea();
}

void DrawList::SetMask(const ImageMask* mask) {
  // The bounds are tested too, because a mask without a shape leaves no index but may have
  // narrowed them to nothing.
  if (!mask && !_mask && _maskBounds == Everywhere) return;
  _mask.reset();
  _maskBounds = Everywhere;
  if (mask) {
    const std::optional<MaskShape> shape = MaskShape::Of(*mask);
    // An inverted mask shows what lies outside it, so it narrows nothing.
    if (!mask->Inverted) _maskBounds = shape ? mask->Placement.Bounds(mask->Area) : Rect{};
    if (shape) {
      // The same shape twice in a row keeps its index, so its quads can stay in one batch.
      if (_masks.empty() || _masks.back() != *shape) _masks.push_back(*shape);
      _mask = _masks.size() - 1;
    }
  }
  NarrowShownArea();
}

void DrawList::Add(Material material, std::span<const Quad> quads) {
  for (const Quad& given : quads) {
    const auto [lower, upper] = Placed(given, _placement);
    const Rect bounds = BoundsOf(lower, upper);
    const auto alpha = [&](int corner) { return given[corner].paint.Tint.A; };
    // The joined bits are at least as large as the largest alpha, so if they fade to 0, each
    // corner does.
    const std::uint8_t anyAlpha = alpha(0) | alpha(1) | alpha(2) | alpha(3);
    if (anyAlpha == 0 || Skips(bounds)) continue;
    if (_opacity != 255 && Faded(anyAlpha, _opacity) == 0) continue;

    Quad& quad = NewQuad();
    MoveCorners(quad = given, {lower, upper});
    if (_opacity != 255) {
      for (Vertex& vertex : quad) vertex.paint.Tint.A = Faded(vertex.paint.Tint.A, _opacity);
    }
    KeepLastQuad(material, bounds);
  }
}

Visibility DrawList::VisibilityOf(const Rect& area) const {
  const Rect bounds = _placement.Bounds(area);
  if (Skips(bounds)) return Visibility::None;
  // Fading rules out Whole, since AddShown takes over the paint as given.
  const bool isWhole = _opacity == 255 && _shown.Contains(bounds.Min) && _shown.Contains(bounds.Max);
  return isWhole ? Visibility::Whole : Visibility::Partial;
}

void DrawList::AddShown(Material material, std::span<const Quad> quads, const Matrix& placement) {
  for (const Quad& given : quads) {
    // Uses the placement given, not the list's, and neither drops, fades nor cuts. The area must
    // therefore have been found Whole under the same settings.
    MoveCorners(NewQuad() = given, Placed(given, placement));
    CountLastQuad(material);
  }
}

// Makes the quad where it is to stay: copying one that has only just been written stalls the processor.
void DrawList::Add(Material material, const Rect& area, const Rect& coordinates, const Paint& paint) {
  const auto [lower, upper] = Placed(Floats{area.Min.X, area.Min.Y, area.Max.X, area.Min.Y},
                                     Floats{area.Max.X, area.Max.Y, area.Min.X, area.Max.Y}, _placement);
  const Rect bounds = BoundsOf(lower, upper);
  Paint faded = paint;
  if (_opacity != 255) faded.Tint.A = Faded(paint.Tint.A, _opacity);
  if (faded.Tint.A == 0 || Skips(bounds)) return;
  MoveCorners(NewQuad() = MakeQuad({}, coordinates, faded), {lower, upper});
  KeepLastQuad(material, bounds);
}

void DrawList::AddSlices(Material material, const Quad& outer, const Quad& middle) {
  // The four cuts from left to right by their x, and from bottom to top by their y: 0, 10, 90 and
  // 100 make columns of 10, 80 and 10.
  const std::array cuts{&outer[0], &middle[0], &middle[2], &outer[2]};
  Paint faded = outer[0].paint;
  faded.Tint.A = Faded(faded.Tint.A, _opacity);
  if (faded.Tint.A == 0) return;
  const Visibility visibility = VisibilityOf({outer[0].Position, outer[2].Position});
  if (visibility == Visibility::None) return;
  const bool isWhole = visibility == Visibility::Whole;
  // The cells share their corners, so each side is placed but once.
  std::array<Vector2, 4> across;
  std::array<Vector2, 4> upward;
  for (std::size_t cut = 0; cut < cuts.size(); cut++) {
    across[cut] = _placement.Right * cuts[cut]->Position.X;
    // The origin goes into only one of the two parts, because corner adds them up.
    upward[cut] = _placement.Up * cuts[cut]->Position.Y + _placement.Origin;
  }
  const auto corner = [&](int column, int row) {
    return Vertex{across[column] + upward[row], cuts[column]->U, cuts[row]->V, faded};
  };
  for (int row = 0; row < 3; row++) {
    // Leaves out cells without height, as when the middle reaches the outer edge; the same goes
    // for width below.
    if (!(cuts[row]->Position.Y < cuts[row + 1]->Position.Y)) continue;
    for (int column = 0; column < 3; column++) {
      if (!(cuts[column]->Position.X < cuts[column + 1]->Position.X)) continue;
      Quad& quad = NewQuad();
      quad = {corner(column, row), corner(column + 1, row), corner(column + 1, row + 1),
              corner(column, row + 1)};
      if (isWhole) {
        CountLastQuad(material);
        continue;
      }
      const Rect bounds = BoundsOf(quad);
      // Lowering the count takes the cell back, and its slot is the next to be written.
      bounds.Intersection(_shown).IsEmpty() ? void(_quadCount--) : KeepLastQuad(material, bounds);
    }
  }
}

void DrawList::NarrowShownArea() {
  _shown = _view.Intersection(_maskBounds).Intersection(_clip.value_or(Everywhere));
}

inline bool DrawList::Skips(const Rect& bounds) const {
  // A quad that is covered only in part is kept whole.
  return bounds.Intersection(_shown).IsEmpty() ||
         (_covered.Contains(bounds.Min) && _covered.Contains(bounds.Max));
}

inline Quad& DrawList::NewQuad() {
  // Growing moves the array, so a reference from an earlier call does not outlast it. The size
  // goes from 0 to 256 and then to 768.
  if (_quadCount == _quads.size()) [[unlikely]]
    _quads.resize(2 * _quadCount + 256);
  return _quads[_quadCount++];
}

inline void DrawList::KeepLastQuad(Material material, const Rect& bounds) {
  if (_clip && !(_clip->Contains(bounds.Min) && _clip->Contains(bounds.Max))) {
    CutLastQuad(material, bounds);
  } else {
    CountLastQuad(material);
  }
}

void DrawList::CutLastQuad(Material material, const Rect& bounds) {
  if (TrimUpright(_quads[_quadCount - 1], *_clip)) return CountLastQuad(material);
  // Made before the slot is given up, because the pieces are written from that slot on. There may
  // be several of them or none.
  Polygon polygon(_quads[_quadCount - 1]);
  _quadCount--;
  polygon.KeepInside(*_clip, bounds);
  for (int index = 0; index < polygon.QuadCount(); index++) {
    NewQuad() = polygon.QuadAt(index);
    CountLastQuad(material);
  }
}

inline void DrawList::CountLastQuad(Material material) {
  // Opaque quads take the longer way, as each has to show that it hides what is behind it.
  if (material.shading != Shading::Opaque && !_batches.empty() && _batches.back().material == material &&
      _batches.back().Mask == _mask) {
    _batches.back().QuadCount++;
  } else {
    FindBatchForLastQuad(material);
  }
}

void DrawList::FindBatchForLastQuad(Material material) {
  Quad& quad = _quads[_quadCount - 1];
  // A mask or a single translucent corner lets the background through, so such a quad has to be
  // blended.
  if (material.shading == Shading::Opaque && (_mask || !std::ranges::all_of(quad, HidesAll))) {
    material.shading = Shading::Blended;
  }
  Batch* const last = _batches.empty() ? nullptr : &_batches.back();
  // The mask and material are compared first, since BorrowWhite rewrites the quad's coordinates
  // when it succeeds.
  if (last && last->Mask == _mask &&
      (last->material == material || BorrowWhite(quad, material, last->material))) {
    last->QuadCount++;
  } else {
    _batches.push_back({material, _quadCount - 1, 1, _mask});
  }
}

}  // namespace Engine
