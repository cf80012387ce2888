/*
 * Keeps one table of sprites from the built-in atlases and the mounted ones. Entries of _sprites
 * are overwritten in place and never erased, which keeps their addresses good for holders and for
 * LargeCopies, while _owners tells which names are loaded now and from which source. Load refills
 * both for a quality level, and Mount and Unmount change them as sources come and go. After
 * LoadAhead, repeated calls of Advance bring in the pages, a few at a time.
 */
#include "engine/Graphics/SpriteLibrary.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Graphics/AtlasPage.h"
#include "engine/Graphics/LargeCopies.h"
#include "engine/Graphics/SpriteAtlas.h"
#include "engine/Graphics/StandInPicture.h"
#include "engine/Platform/Platform.h"

namespace Engine {
namespace {

constexpr PixelSize StandInSize{64, 64};
constexpr std::string_view IndexEnding = ".xml";
constexpr std::string_view LargeEnding = "-Large";
constexpr std::size_t PagesSideBySide = 2;

Picture WhitePicture() {
  Picture picture({1, 1});
  picture.At(0, 0) = {255, 255, 255, 255};
  return picture;
}

Sprite WholePage(std::string name, Texture& page) {
  return {.Name = std::move(name),
          .Page = &page,
          .Coordinates = page.Coordinates({}, page.Size()),
          .Size = {100, 100}};
}

void Report(const std::string& message) { Log::Write(Log::Level::Error, "sprites: " + message); }

}  // namespace

// The pages are declared before the two sprites, because WholePage reads their size and keeps
// their address.
SpriteLibrary::SpriteLibrary(Resources resources, Quality quality)
    : _builtIn{std::move(resources)},
      _quality(quality),
      _standInPage(StandInSize, [] { return StandInPicture(StandInSize); }),
      _whitePage({1, 1}, WhitePicture),
      _standIn(WholePage("StandIn", _standInPage)),
      _white(WholePage("White", _whitePage)) {
  _whitePage.SetWhitePixel({0, 0});
  _white.IsOpaque = true;
  Load();
}

// LargeCopies outlives the library and points into _sprites.
SpriteLibrary::~SpriteLibrary() { LargeCopies.clear(); }

const Sprite* SpriteLibrary::Find(std::string_view name) const {
  if (name == _white.Name) return &_white;
  // An unmounted sprite stays in the table with nothing visible, and counts as not found.
  const auto found = _sprites.find(name);
  return found != _sprites.end() && !found->second.Visible.IsEmpty() ? &found->second : nullptr;
}

bool SpriteLibrary::AreOfOneSource(std::string_view name, std::string_view other) const {
  const auto first = _owners.find(name), second = _owners.find(other);
  return first != _owners.end() && second != _owners.end() && first->second.From == second->second.From;
}

const Sprite& SpriteLibrary::Get(std::string_view name) const {
  if (const Sprite* sprite = Find(name)) return *sprite;
  if (!_reportedNames.contains(name)) Report("there is no sprite " + *_reportedNames.emplace(name).first);
  return _standIn;
}

std::vector<std::string> SpriteLibrary::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, owner] : _owners) names.push_back(name);
  std::ranges::sort(names);
  return names;
}

// Before LoadAhead nothing is promised, so it answers true.
bool SpriteLibrary::IsReady() const { return !_loadsAhead || MissingPages().empty(); }

void SpriteLibrary::SetQuality(Quality quality) {
  if (quality == _quality) return;
  _quality = quality;
  Load();
}

void SpriteLibrary::Mount(const std::string& id, Resources resources) {
  // An id that is already mounted keeps its old resources; unmount it first to replace them.
  const auto [entry, isNew] = _mounted.emplace(id, Source{std::move(resources)});
  if (isNew) LoadSource(entry->second);
}

void SpriteLibrary::Unmount(const std::string& id) {
  const auto entry = _mounted.find(id);
  if (entry == _mounted.end()) return;
  _edition++;
  for (const std::unique_ptr<SpriteAtlas>& atlas : entry->second.Atlases) {
    for (const auto& [name, original] : atlas->Sprites()) {
      Sprite& sprite = _sprites[name];
      // Another page means that the name belongs to another atlas, which keeps it.
      if (sprite.Page != original.Page) continue;
      // Moves the sprite off the page that is about to be freed. Size and pivot stay, so layouts
      // hold.
      sprite = {.Name = name, .Page = &_whitePage, .Size = sprite.Size, .Pivot = sprite.Pivot, .Visible = {}};
      _owners.erase(name);
    }
  }
  // Only now, since the loop above reads the atlases that this frees.
  _mounted.erase(entry);
  std::erase_if(LargeCopies, [](const auto& copy) {
    return copy.first->Visible.IsEmpty() || copy.second->Visible.IsEmpty();
  });
  // A newer package for the same place has them, too.
  for (auto& [other, source] : _mounted) {
    for (const std::unique_ptr<SpriteAtlas>& atlas : source.Atlases) {
      for (const auto& [name, sprite] : atlas->Sprites()) {
        // A name that still has an owner stays as it is, so the first mount in order of id gets a
        // free one.
        if (_owners.contains(name)) continue;
        _owners.emplace(name, Owner{&source, atlas->Name()});
        _sprites[name] = sprite;
      }
    }
    NoteLargeCopies(source);
  }
}

void SpriteLibrary::LoadAhead(std::vector<std::string> lateAtlases) {
  _loadsAhead = Platform::Exists() && Platform::Current().HasRealClock();
  _lateAtlases = std::move(lateAtlases);
  for (const auto& atlas : _builtIn.Atlases) MarkLate(*atlas);
}

void SpriteLibrary::Advance() {
  if (!_loadsAhead) return;
  std::vector<AtlasPage*> missing = MissingPages();
  const auto isLoading = [](const AtlasPage* page) { return page->IsLoading(); };
  // Pages under way keep their place: with A, B and C missing and C loading, the order becomes C,
  // A, B, and B waits.
  std::ranges::stable_partition(missing, isLoading);
  for (AtlasPage* page : std::span(missing).first(std::min(missing.size(), PagesSideBySide))) page->Load();
}

void SpriteLibrary::FreeUnseen() {
  for (const auto& atlas : _builtIn.Atlases) {
    for (const auto& page : atlas->Pages()) page->FreeIfUnseen();
  }
}

// Those of packages first, since somebody waits for them.
std::vector<AtlasPage*> SpriteLibrary::MissingPages() const {
  std::vector<AtlasPage*> missing;
  const auto add = [&missing](const Source& source) {
    for (const auto& atlas : source.Atlases) {
      for (const auto& page : atlas->Pages()) {
        if (!page->IsReady() && !page->ComesLate()) missing.push_back(page.get());
      }
    }
  };
  for (const auto& [id, source] : _mounted) add(source);
  add(_builtIn);
  return missing;
}

void SpriteLibrary::Load() {
  const std::string folder = AtlasFolder(_quality);
  _owners.clear();
  // The built-in atlases come first, as LoadAtlas lets the first owner of a name keep it.
  LoadSource(_builtIn);
  if (_builtIn.Atlases.empty()) Report(folder + " holds no atlas");
  for (auto& [id, source] : _mounted) LoadSource(source);
  // What only the level before had keeps its measures, so that no layout moves.
  for (auto& [name, sprite] : _sprites) {
    if (_owners.contains(name) || sprite.Visible.IsEmpty()) continue;
    Report(folder + " has no sprite " + name);
    sprite.Page = _standIn.Page;
    sprite.Coordinates = _standIn.Coordinates;
    sprite.IsOpaque = false;
  }
}

void SpriteLibrary::LoadSource(Source& source) {
  _edition++;
  // Frees the pages, so during Load some sprites point at freed ones until its end, and nothing
  // may draw in between.
  source.Atlases.clear();
  const std::string folder = AtlasFolder(_quality);
  std::vector<std::string> files;
  Guarded("sprites", [&] { files = source.resources.List(folder); });
  for (const std::string& file : files) {
    if (!file.ends_with(IndexEnding)) continue;
    // With a folder of A/B/ the file A/B/Menu.xml has 12 characters, and the 4 from position 4 on
    // are the name, Menu.
    const std::string name = file.substr(folder.size(), file.size() - folder.size() - IndexEnding.size());
    // Each atlas is guarded by itself, so a malformed one does not stop the rest.
    Guarded("sprites", [&] { LoadAtlas(source, name); });
  }
  NoteLargeCopies(source);
}

void SpriteLibrary::NoteLargeCopies(const Source& source) const {
  // A copy of another source's would replace its original wherever that is enlarged.
  for (const auto& [name, owner] : _owners) {
    if (owner.From != &source || !name.ends_with(LargeEnding)) continue;
    const std::string_view original = std::string_view(name).substr(0, name.size() - LargeEnding.size());
    // Tree-Large is the copy of Tree. Having an owner also means having an entry in _sprites, so
    // both lookups succeed.
    if (AreOfOneSource(name, original))
      LargeCopies[&_sprites.find(original)->second] = &_sprites.find(name)->second;
  }
}

void SpriteLibrary::MarkLate(const SpriteAtlas& atlas) const {
  const auto begins = [&atlas](const std::string& start) { return atlas.Name().starts_with(start); };
  const bool isLate = std::ranges::any_of(_lateAtlases, begins);
  for (const auto& page : atlas.Pages()) page->SetComesLate(isLate);
}

void SpriteLibrary::LoadAtlas(Source& source, const std::string& name) {
  source.Atlases.push_back(std::make_unique<SpriteAtlas>(source.resources, name, _quality));
  MarkLate(*source.Atlases.back());
  for (const auto& [spriteName, sprite] : source.Atlases.back()->Sprites()) {
    // The first owner keeps the name. A clash within one source or with the built-in atlases is
    // reported, but two mounts may share a name silently, since one can take over from the other.
    const auto [owner, isFirst] = _owners.emplace(spriteName, Owner{&source, name});
    if (isFirst) {
      _sprites[spriteName] = sprite;
    } else if (owner->second.From == &source || owner->second.From == &_builtIn) {
      Report("the atlases " + owner->second.Atlas + " and " + name + " both have a sprite " + spriteName);
    }
  }
}

}  // namespace Engine
