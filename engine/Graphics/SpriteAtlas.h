#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/StringMap.h"
#include "engine/Forward.h"
#include "engine/Graphics/Quality.h"
#include "engine/Graphics/Sprite.h"

namespace Engine {

// The sprites that the build drew from one folder of art, by the names of their files.
class SpriteAtlas {
 public:
  // Throws when the atlas is missing or malformed. A page picture that is so is reported and gives way to
  // the stand-in.
  SpriteAtlas(const Resources& resources, std::string name, Quality quality);
  ~SpriteAtlas();

  const std::string& Name() const { return _name; }
  // Throws when there is no such sprite.
  const Sprite& Get(std::string_view name) const;
  const StringMap<Sprite>& Sprites() const { return _sprites; }
  const std::vector<std::unique_ptr<AtlasPage>>& Pages() const { return _pages; }

 private:
  std::string _name;
  std::vector<std::unique_ptr<AtlasPage>> _pages;
  StringMap<Sprite> _sprites;
};

}  // namespace Engine
