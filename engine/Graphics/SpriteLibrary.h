#pragma once

#include <map>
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
  // A copy may stand in for its original only where both are of one source: the game itself, or one mount.
  bool AreOfOneSource(std::string_view name, std::string_view other) const;
  // Reports an unknown name once and answers the stand-in.
  const Sprite& Get(std::string_view name) const;
  const Sprite& StandIn() const { return _standIn; }
  // For plain rectangles, also by the name "White". It ends no batch between the sprites of an atlas.
  const Sprite& White() const { return _white; }
  // In order.
  std::vector<std::string> Names() const;
  // Whether all pages are there that LoadAhead has promised.
  bool IsReady() const;

  // Frees the pages of the old level: a draw list that was filled before must not be drawn afterwards.
  void SetQuality(Quality quality);
  // Adds the atlases of further resources. They replace no sprite, but take over those that an earlier mount
  // has left behind.
  void Mount(const std::string& id, Resources resources);
  // Frees their pages, with the same care for draw lists. Their sprites are no longer found, and show nothing
  // to whoever still has them until they are mounted again.
  void Unmount(const std::string& id);
  // From now on every page goes to the graphics card while frames go on, before anything draws it. Those of
  // the atlases whose names begin with one of these are fetched only when they are drawn, and appear a moment
  // late. Where the clock is not the real one nobody would see the wait, and most runs draw nothing.
  void LoadAhead(std::vector<std::string> lateAtlases);
  void Advance();
  // Gives back the memory of late pages that nothing shows.
  void FreeUnseen();

 private:
  struct Source {
    Resources resources;
    std::vector<std::unique_ptr<SpriteAtlas>> Atlases;
  };

  struct Owner {
    const Source* From;
    std::string Atlas;
  };

  std::vector<AtlasPage*> MissingPages() const;
  void Load();
  void LoadSource(Source& source);
  void LoadAtlas(Source& source, const std::string& name);
  void NoteLargeCopies(const Source& source) const;
  void MarkLate(const SpriteAtlas& atlas) const;

  static inline int _edition = 1;

  Source _builtIn;
  std::map<std::string, Source> _mounted;
  Quality _quality;
  bool _loadsAhead = false;
  std::vector<std::string> _lateAtlases;
  PictureTexture _standInPage;
  PictureTexture _whitePage;
  Sprite _standIn;
  Sprite _white;
  // Only those that are loaded.
  StringMap<Owner> _owners;
  StringMap<Sprite> _sprites;
  mutable std::set<std::string, std::less<>> _reportedNames;
};

}  // namespace Engine
