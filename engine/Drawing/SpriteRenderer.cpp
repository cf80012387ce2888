#include "engine/Drawing/SpriteRenderer.h"

#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<SpriteRenderer> Registered;

Rect SpriteRenderer::Bounds() const {
  if (!_sprite) return {};
  if (IsTiled) return transform().Area();
  const Vector2 corner = -(_sprite->Size * _sprite->Pivot);
  return {corner, corner + _sprite->Size};
}

bool SpriteRenderer::Contains(Vector2 point) const {
  return IsTiled ? Bounds().Contains(point) : _sprite && IsSolidAt(*_sprite, Bounds(), point);
}

void SpriteRenderer::Draw(DrawList& list) {
  if (!_sprite) return;
  if (IsTiled) return DrawTiledSprite(list, *_sprite, Bounds(), {}, paint());
  DrawSprite(list, *_sprite, Bounds(), paint());
}

void SpriteRenderer::Fields(FieldList& f) {
  Drawable::Fields(f);
  f("sprite", _sprite);
  f("tiled", IsTiled);
}

}  // namespace Engine
