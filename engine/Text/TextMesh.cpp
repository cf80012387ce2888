/*
 * Turns a laid out text into textured quads and draws them. Build places the layout in its area
 * and adds the layers for shadow, outline and faces in that order, so that later ones cover
 * earlier ones. The quads of all layers lie in one list, and the runs, in the same order, say how
 * many share a page and paint. Draw walks both in step, and repaints the quads only when opacity
 * or scale differ from the last painting.
 */
#include "engine/Text/TextMesh.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Counters.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Text/Font.h"
#include "engine/Text/TextLayout.h"

namespace Engine {
namespace {

// An edge further out would leave no distances beyond it to be blurred over.
constexpr float OutermostEdge = 20;

float ShareOf(HorizontalAlignment alignment) {
  return alignment == HorizontalAlignment::Left ? 0 : alignment == HorizontalAlignment::Center ? 0.5f : 1;
}

// Heights grow upwards and depths downwards. With its middle at a scaled depth of 30, a text in an
// area centred on 100 has its top at 130.
float TopOf(const TextLayout& layout, float scale, VerticalAlignment alignment, const Rect& area) {
  if (alignment == VerticalAlignment::Top) return area.Max.Y;
  if (alignment == VerticalAlignment::Bottom) return area.Min.Y + layout.Size().Y * scale;
  return area.Center().Y + layout.MiddleDepth() * scale;
}

// Lower values lie further out. An outline of 2 at size 40 grows the letter by 0.05 em. The
// unscaled size is used, so the outline shrinks with the text.
std::uint8_t EdgeOf(const Letter& letter, float outlineWidth) {
  const float growth = (letter.IsBold ? Letter::BoldGrowth : 0) + outlineWidth / letter.Size;
  return static_cast<std::uint8_t>(
      std::max(OutermostEdge, DistanceField::OnOutline - growth * DistanceField::StepsPerEm));
}

// Outline and shadow fade sooner than the face, through which they would show as mud.
float OpacityBeneath(float opacity) { return opacity * opacity; }

ColorBytes Faded(Color color, float opacity) {
  color.A *= opacity;
  return color.Bytes();
}

}  // namespace

// Where a layout lies in its area.
struct TextMesh::Placing {
  // The shared layout, so a placing must be used up before another text is arranged.
  const TextLayout& Layout;
  float Scale = 1;
  // The point of the text's top edge that lines are aligned to, and the share of a line left of it.
  Vector2 Anchor;
  float LeftShare = 0;
};

// One pass over all letters: their shadows, their outlines or their faces.
struct TextMesh::Layer {
  // None for the faces, which have colours of their own.
  std::optional<ColorBytes> Tint;
  // At the text's full size, whereas the offset is already scaled.
  float OutlineWidth = 0;
  Vector2 Offset;
};

float TextMesh::SmallestSize() const {
  // An empty range has no smallest element to answer.
  if (_runs.empty()) return 0;
  return std::ranges::min(_runs, {}, [](const Run& run) { return run.ink.Size; }).ink.Size;
}

std::vector<Rect> TextMesh::Carets(std::string_view text, const TextStyle& style, const Rect& area) {
  // An empty text borrows a letter to get a line and a height. Each letter gives a caret at its
  // left, the closing line end included, so "ab" gives three.
  const Placing placing = Place(text.empty() ? "|" : text, style, area);
  const std::span<const TextLayout::Line> lines = placing.Layout.Lines();
  std::vector<Rect> carets;
  std::size_t line = 0;
  for (const Letter& letter : placing.Layout.Letters()) {
    while (line + 1 < lines.size() && &letter >= lines[line + 1].Letters.data()) line++;
    // Positions run on through the whole text, so the line's start is taken off first.
    const float left = letter.Left - lines[line].Letters.data()->Left - lines[line].Width * placing.LeftShare;
    const Vector2 foot = placing.Anchor + Vector2{left, -lines[line].Depth} * placing.Scale;
    const float height = placing.Layout.CapitalHeight() * letter.Size * placing.Scale;
    carets.push_back({foot, foot + Vector2{0, height}});
  }
  if (text.empty()) carets.resize(1);
  return carets;
}

void TextMesh::Build(std::string_view text, const TextStyle& style, const Rect& area) {
  Counters::Work.TextMeshes++;
  const Placing placing = Place(text, style, area);
  const TextLayout& layout = placing.Layout;
  const Vector2 size = layout.Size() * placing.Scale;
  _bounds = {placing.Anchor - size * Vector2{placing.LeftShare, 1},
             placing.Anchor + size * Vector2{1 - placing.LeftShare, 0}};
  _lineCount = static_cast<int>(layout.Lines().size());
  _spriteOpacity = style.color.A;

  _quads.clear();
  _runs.clear();
  _sprites.clear();
  const float outlineWidth = std::max(0.0f, style.OutlineWidth);
  if (style.ShadowColor.A > 0) {
    AddLayer(placing, {Faded(style.ShadowColor, OpacityBeneath(style.color.A)), outlineWidth,
                       style.ShadowOffset * placing.Scale});
  }
  if (outlineWidth > 0)
    AddLayer(placing, {Faded(style.OutlineColor, OpacityBeneath(style.color.A)), outlineWidth});
  // Only this layer, which has no tint, collects the sprites.
  AddLayer(placing, {});
  _reach = _bounds;
  for (const Quad& quad : _quads) _reach = _reach.Union({quad[0].Position, quad[2].Position});
}

void TextMesh::Draw(DrawList& list, float opacity) const {
  if (!(opacity > 0)) return;
  opacity = std::min(opacity, 1.0f);
  const Matrix& placement = list.Placement();
  // The area that a unit square covers; its root is the mean scale. Axes of 1 and 4 at right
  // angles give 2.
  const float areaScale = std::abs(placement.Right.X * placement.Up.Y - placement.Right.Y * placement.Up.X);
  const float pixelsPerUnit = list.PixelsPerUnit() * std::sqrt(areaScale);
  if (opacity != _opacity || pixelsPerUnit != _pixelsPerUnit) {
    _opacity = opacity;
    _pixelsPerUnit = pixelsPerUnit;
    // Reads the two values just stored.
    Repaint();
  }

  const Visibility visibility = list.VisibilityOf(_reach);
  const bool isWhole = visibility == Visibility::Whole;
  const Quad* first = _quads.data();
  for (const Run& run : _runs) {
    if (visibility == Visibility::None) break;
    const Material material{run.Page, Shading::Glyphs};
    isWhole ? list.AddShown(material, {first, run.QuadCount}, placement)
            : list.Add(material, {first, run.QuadCount});
    first += run.QuadCount;
  }
  for (const InlineSprite& shown : _sprites) {
    DrawSprite(list, *shown.sprite, shown.Area, {.Tint = Faded({}, _spriteOpacity * opacity)});
  }
}

TextMesh::Placing TextMesh::Place(std::string_view text, const TextStyle& style, const Rect& area) {
  TextLayout& layout = TextLayout::Shared();
  layout.Arrange(text, style, area.Width());
  const float scale = style.ShrinksToFit ? layout.ShrinkInto(area.Size()) : 1;
  // After shrinking, which settles the number of lines that balancing keeps. The anchor comes
  // later still, as new breaks can move the text's middle.
  if (style.Horizontal == HorizontalAlignment::Center) layout.Balance();
  const float leftShare = ShareOf(style.Horizontal);
  const Vector2 anchor{area.Min.X + area.Width() * leftShare, TopOf(layout, scale, style.Vertical, area)};
  return {layout, scale, anchor, leftShare};
}

// The edge of a letter is blurred over one pixel of the screen, whatever its size. The blur ends where the
// distances do, or the whole quad would show.
Paint TextMesh::PaintOf(const Ink& ink) const {
  // In steps of the distance field: the larger the letter on the screen, the fewer.
  const float halfPixel = DistanceField::StepsPerEm / 2 / std::max(1.0f, ink.Size * _pixelsPerUnit);
  Paint paint{.Tint = ink.Tint, .Edge = ink.Edge};
  // At opacity 0.5, an alpha of 200 becomes 100 for a face and 50 for what lies beneath.
  paint.Tint.A =
      static_cast<std::uint8_t>(ink.Tint.A * (ink.LiesBeneath ? OpacityBeneath(_opacity) : _opacity) + 0.5f);
  // EdgeOf keeps the edge at 20 or more, so the bounds do not cross.
  paint.EdgeBlur = static_cast<std::uint8_t>(std::clamp<float>(halfPixel + 0.5f, 1, ink.Edge));
  return paint;
}

// Counts on the runs covering the quads without a gap. Positions stay as they were built.
void TextMesh::Repaint() const {
  Quad* first = _quads.data();
  for (const Run& run : _runs) {
    const Paint paint = PaintOf(run.ink);
    for (Quad& quad : std::span(first, run.QuadCount)) {
      for (Vertex& vertex : quad) vertex.paint = paint;
    }
    first += run.QuadCount;
  }
}

void TextMesh::AddLayer(const Placing& placing, const Layer& layer) {
  const Letter* inked = nullptr;
  Paint paint;
  for (const TextLayout::Line& line : placing.Layout.Lines()) {
    if (line.Letters.empty()) continue;
    const Vector2 toAnchor{line.Letters[0].Left + line.Width * placing.LeftShare, line.Depth};
    const Vector2 origin = placing.Anchor + layer.Offset - toAnchor * placing.Scale;
    for (const Letter& letter : line.Letters) {
      const float size = letter.Size * placing.Scale;
      Vector2 pen{origin.X + letter.Left * placing.Scale, origin.Y};
      if (letter.sprite && !layer.Tint) {
        const Vector2 extent{(letter.Right - letter.Left) * placing.Scale, Letter::SpriteHeight * size};
        // Centred on the middle of a capital: with capitals 0.7 high at size 40, the sprite
        // reaches from 8 below the base line to 36 above.
        const Vector2 center = pen + Vector2{extent.X, placing.Layout.CapitalHeight() * size} * 0.5f;
        _sprites.push_back({letter.sprite, Rect::Around(center, extent)});
      }
      const bool isHidden = letter.kind == Letter::Kind::SoftHyphen && &letter != &line.Letters.back();
      if (!letter.glyph || isHidden) continue;

      // Each layer starts with none inked, so it opens its own run rather than adding to the one
      // before. Letters are compared by their own tints even where the layer has one.
      if (!inked || letter.glyph->Page != inked->glyph->Page || letter.Size != inked->Size ||
          letter.Tint != inked->Tint || letter.IsBold != inked->IsBold) {
        inked = &letter;
        _runs.push_back({letter.glyph->Page,
                         {size, layer.Tint.value_or(letter.Tint), EdgeOf(letter, layer.OutlineWidth),
                          layer.Tint.has_value()}});
        paint = PaintOf(_runs.back().ink);
      }
      // AddGlyph widened the letter by twice this, which leaves equal room on both sides.
      if (letter.IsBold) pen.X += Letter::BoldGrowth * size;
      for (Vertex& vertex : _quads.emplace_back(letter.glyph->Shape)) {
        vertex.Position = pen + vertex.Position * size;
        vertex.paint = paint;
      }
      _runs.back().QuadCount++;
    }
  }
}

Vector2 MeasureText(std::string_view text, const TextStyle& style, float wrapWidth) {
  TextLayout& layout = TextLayout::Shared();
  layout.Arrange(text, style, wrapWidth);
  const bool shrinksWord = style.ShrinksToFit && layout.HasBrokenWord();
  // Height 0 sets no limit, so only the width counts.
  const float scale = shrinksWord ? layout.ShrinkInto({wrapWidth, 0}) : 1;
  return layout.Size() * scale;
}

}  // namespace Engine
