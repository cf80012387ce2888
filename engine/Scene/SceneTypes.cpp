/*
 * Turns a name read as text into a pointer from the sprite or font library and answers whether the
 * name was accepted.
 */
#include "engine/Scene/SceneTypes.h"

#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Text/FontLibrary.h"

namespace Engine {

bool TypeOf<const Sprite*>::ReadText(void* value, std::string_view text) const {
  SpriteLibrary& sprites = SpriteLibrary::Current();
  const Sprite* sprite = sprites.Find(text);
  const bool isKnown = sprite || text.empty();
  *static_cast<const Sprite**>(value) = isKnown ? sprite : &sprites.StandIn();
  return isKnown;
}

bool TypeOf<Font*>::ReadText(void* value, std::string_view text) const {
  Font* font = FontLibrary::Current().Find(text);
  // Unlike with sprites, an unknown name leaves the field as it was.
  if (font) *static_cast<Font**>(value) = font;
  return font != nullptr;
}

}  // namespace Engine
