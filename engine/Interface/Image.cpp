#include "engine/Interface/Image.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Image> Registered;

void Image::SetNativeSize() {
  if (_sprite) transform().SetSize(_sprite->Size);
}

void Image::Created() {
  if (transform().ExtraSize() == Vector2{} && transform().Anchors().Size() == Vector2{}) SetNativeSize();
}

Rect Image::Bounds() const {
  const Rect& area = transform().Area();
  if (!(KeepsAspect || Covers) || !_sprite || area.IsEmpty()) return area;
  if (Covers) {
    const Vector2 size =
        _sprite->Size * std::max(area.Width() / _sprite->Size.X, area.Height() / _sprite->Size.Y);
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
  if (!_sprite || area.IsEmpty() || !(_fillAmount > 0)) return;
  if (IsTiled) return DrawTiledSprite(list, *_sprite, area, TileOffset, paint());
  if (Fill) return DrawFilledSprite(list, *_sprite, area, {*Fill, _fillAmount}, paint());
  DrawGrown(list, area);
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
}

void Image::DrawGrown(DrawList& list, Rect area) {
  if (_fillAmount < 1) {
    const float ends = std::min(_sprite->Border.Left + _sprite->Border.Right, area.Width());
    area.Max.X = area.Min.X + std::max(area.Width() * _fillAmount, ends);
  }
  if (_sprite->Border == Edges{}) return DrawSprite(list, *_sprite, area, paint());
  DrawSlicedSprite(list, *_sprite, area, paint());
}

}  // namespace Engine
