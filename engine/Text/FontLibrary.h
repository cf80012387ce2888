#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Core/Sole.h"
#include "engine/Core/StringMap.h"
#include "engine/Forward.h"

namespace Engine {

// The fonts of "fonts/Fonts.xml" by name, and the sprites that may stand in a text.
class FontLibrary : public Sole<FontLibrary> {
 public:
  // Answers none for an unknown name. A sprite must last as long as the meshes that show it.
  using SpriteLookup = std::function<const Sprite*(std::string_view name)>;

  // A faulty entry is reported and left out. Throws when that leaves no font.
  explicit FontLibrary(const Resources& resources);
  ~FontLibrary();

  // The first of the file.
  Font& Default() const { return *_default; }
  // Each answers none when there is no such thing.
  Font* Find(std::string_view name) const;
  std::string_view NameOf(const Font& font) const;
  const Sprite* FindSprite(std::string_view name) const;
  const Sprite* FindSprite(int index) const;

  void SetSpriteLookup(SpriteLookup lookup) { _spriteLookup = std::move(lookup); }

 private:
  StringMap<std::unique_ptr<Font>> _fonts;
  Font* _default = nullptr;
  std::map<int, std::string> _spriteNames;
  SpriteLookup _spriteLookup;
};

}  // namespace Engine
