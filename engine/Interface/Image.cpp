/*
 * Draws a sprite over a rectangle, whole, sliced, tiled or partly filled, and decides which
 * touches meet it. Draw takes the rectangle from Bounds and sends first the rim and then the image
 * itself through DrawOver, so both get the same shape and fill. The look set for a control enters
 * through ShownSprite and ShownPaint and leaves the image's own values alone.
 */
#include "engine/Interface/Image.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Image> RegisteredImage;

void ImageOutline::Fields(FieldList& f) {
  f("color", color);
  f("width", Width);
}

void Image::SetNativeSize() {
  if (_sprite) transform().SetSize(_sprite->Size);
}

void Image::Created() {
  // Between anchors that stand apart, no extra size is an ordinary layout, and the image keeps it.
  if (transform().ExtraSize() == Vector2{} && transform().Anchors().Size() == Vector2{}) SetNativeSize();
}

Rect Image::Bounds() const {
  const Rect& area = transform().Area();
  if (!(KeepsAspect || Covers) || !_sprite || area.IsEmpty()) return area;
  if (Covers) {
    const Vector2 size =
        _sprite->Size * std::max(area.Width() / _sprite->Size.X, area.Height() / _sprite->Size.Y);
    // Keeps the share on either side of the pivot: over an area from -50 to 50 both ways, a sprite
    // of 100 by 50 grows to 200 by 100, with X from -100 to 100.
    const Vector2 corner{area.Min.X / area.Width() * size.X, area.Min.Y / area.Height() * size.Y};
    return {corner, corner + size};
  }
  const float scale = std::min(area.Width() / _sprite->Size.X, area.Height() / _sprite->Size.Y);
  return Rect::Around(area.Center(), _sprite->Size * scale);
}

bool Image::Contains(Vector2 point) const {
  if (HitsByAlpha) return _sprite && IsSolidAt(*_sprite, Bounds(), point);
  return transform().Area().Inset({-TouchMargin, -TouchMargin, -TouchMargin, -TouchMargin}).Contains(point);
}

void Image::Draw(DrawList& list) {
  const Rect area = Bounds();
  if (!ShownSprite() || area.IsEmpty() || !(_fillAmount > 0)) return;
  if (Outline && Outline->Width > 0) DrawOutline(list, area);
  DrawOver(list, area, ShownPaint());
}

void Image::Fields(FieldList& f) {
  Drawable::Fields(f);
  f("sprite", _sprite);
  f("fill", Fill);
  f("fillAmount", _fillAmount);
  f("keepsAspect", KeepsAspect);
  f("covers", Covers);
  f("tiled", IsTiled);
  f("tileOffset", TileOffset);
  f("hitsByAlpha", HitsByAlpha);
  f("touchMargin", TouchMargin);
  f("outline", Outline);
}

Paint Image::ShownPaint() {
  Paint shown = paint();
  if (_lookTint == Color{}) return shown;
  const Color own = color();
  shown.Tint =
      Color{own.R * _lookTint.R, own.G * _lookTint.G, own.B * _lookTint.B, own.A * _lookTint.A}.Bytes();
  return shown;
}

// The shape, moved all round: no shader could reach beyond a trimmed sprite on its page.
void Image::DrawOutline(DrawList& list, const Rect& area) const {
  constexpr int Directions = 12;
  Color rim = Outline->color;
  // The copies overlap, so they have to fade much faster than the image does.
  rim.A *= std::pow(Alpha(), 4.0f);
  for (int direction = 0; direction < Directions; direction++) {
    // A step of the outline's width, turned by 30 degrees from one copy to the next.
    const Vector2 shift = Matrix::Placing({}, 360.0f * direction / Directions, {Outline->Width, 0}).Right;
    DrawOver(list, {area.Min + shift, area.Max + shift}, {.Tint = rim.Bytes(), .Edge = 255});
  }
}

void Image::DrawOver(DrawList& list, Rect area, Paint paint) const {
  const Sprite& sprite = *ShownSprite();
  // The first case that applies decides, so a tiled image ignores both Fill and the fill amount.
  if (IsTiled) return DrawTiledSprite(list, sprite, area, TileOffset, paint);
  if (Fill) return DrawFilledSprite(list, sprite, area, {*Fill, _fillAmount}, paint);
  if (_fillAmount < 1) {
    // The ends keep their width as far as the area allows: 200 wide with borders of 20 and 20, a
    // tenth filled shows 40, not 20.
    const float ends = std::min(sprite.Border.Left + sprite.Border.Right, area.Width());
    area.Max.X = area.Min.X + std::max(area.Width() * _fillAmount, ends);
  }
  if (sprite.Border == Edges{}) return DrawSprite(list, sprite, area, paint);
  DrawSlicedSprite(list, sprite, area, paint);
}

}  // namespace Engine
