/*
 * Draws a sprite either tiled or as a single quad, which is kept between frames until the sprite,
 * the paint or the library's edition changes. The quad lies in the object's plane, so moving the
 * object does not make it stale.
 */
#include "engine/Drawing/SpriteRenderer.h"

#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<SpriteRenderer> RegisteredSpriteRenderer;

Rect SpriteRenderer::Bounds() const {
  if (!_sprite) return {};
  return IsTiled ? transform().Area() : _sprite->AreaAroundPivot();
}

bool SpriteRenderer::Contains(Vector2 point) const {
  // A tiled one is met anywhere in its rectangle, a plain one only where the sprite is solid.
  return IsTiled ? Bounds().Contains(point) : _sprite && IsSolidAt(*_sprite, Bounds(), point);
}

void SpriteRenderer::Draw(DrawList& list) {
  // Fields can set the sprite without SetSprite, so the mark is worked out again here.
  IsBlank = !_sprite;
  if (IsBlank) return;
  if (IsTiled) return DrawTiledSprite(list, *_sprite, Bounds(), TileOffset, paint());
  if (_quadEdition != SpriteLibrary::Edition() || _quad[0].paint != paint()) {
    // Whether an opaque one is worth a batch of its own depends on its scale in each frame.
    if (_sprite->IsOpaque) return DrawSprite(list, *_sprite, Bounds(), paint());
    _quad = MakeQuad(Bounds().PartAt(_sprite->Visible), _sprite->Coordinates, paint());
    _page = _sprite->Page;
    _quadEdition = SpriteLibrary::Edition();
  }
  list.Add({_page}, {&_quad, 1});
}

void SpriteRenderer::Fields(FieldList& f) {
  Drawable::Fields(f);
  f("sprite", _sprite);
  f("tiled", IsTiled);
  f("tileOffset", TileOffset);
}

}  // namespace Engine
