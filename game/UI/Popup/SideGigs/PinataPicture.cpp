/*
 * Draws a sprite around its pivot, or nothing while none is set.
 */
#include "game/UI/Popup/SideGigs/PinataPicture.h"

#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PinataPicture> RegisteredPinataPicture;

}  // namespace

void PinataPicture::Draw(Engine::DrawList& list) {
  if (!_sprite) return;
  // A copy, so that the flash leaves the picture's own paint as it was.
  Engine::Paint shown = paint();
  if (IsWhite) shown.Edge = 255;
  DrawSprite(list, *_sprite, _sprite->AreaAroundPivot(), shown);
}

}  // namespace Tovra
