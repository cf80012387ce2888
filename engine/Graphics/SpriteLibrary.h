#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Sole.h"
#include "engine/Core/StringMap.h"
#include "engine/Graphics/PictureTexture.h"
#include "engine/Graphics/Quality.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Storage/Resources.h"

namespace Engine {

// The sprites of all atlases by name. A sprite keeps its address for as long as the library lives.
class SpriteLibrary : public Sole<SpriteLibrary> {
 public:
  // An atlas that cannot be read is reported and left out.
  SpriteLibrary(Resources resources, Quality quality);
  ~SpriteLibrary();

  // Above 0, and another whenever the pages and coordinates of the sprites have changed.
  static int Edition() { return _edition; }
  Quality quality() const { return _quality; }
  const Sprite* Find(std::string_view name) const;
  // Reports an unknown name once and answers the stand-in.
  const Sprite& Get(std::string_view name) const;
  const Sprite& StandIn() const { return _standIn; }
  // For plain rectangles, also by the name "White". It ends no batch between the sprites of an atlas.
  const Sprite& White() const { return _white; }
  // In order.
  std::vector<std::string> Names() const;

  // Frees the pages of the old level: a draw list that was filled before must not be drawn afterwards.
  void SetQuality(Quality quality);

 private:
  void Load();
  void LoadAtlas(const std::string& name, StringMap<std::string>& atlasOfSprite);

  static inline int _edition = 1;

  Resources _resources;
  Quality _quality;
  PictureTexture _standInPage;
  PictureTexture _whitePage;
  Sprite _standIn;
  Sprite _white;
  std::vector<std::unique_ptr<SpriteAtlas>> _atlases;
  StringMap<Sprite> _sprites;
  mutable std::set<std::string, std::less<>> _reportedNames;
};

}  // namespace Engine
