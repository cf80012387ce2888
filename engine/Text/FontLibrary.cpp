/*
 * Builds the fonts and the table of sprite indices from one XML file, then answers lookups by
 * name, index or address. Each entry is read inside its own Guarded call, so a fault costs that
 * entry alone, whereas a fault in the file itself ends the construction. Sprites are held only as
 * names; the lookup set from outside turns them into sprites when asked.
 */
#include "engine/Text/FontLibrary.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Storage/Resources.h"
#include "engine/Storage/XmlFile.h"
#include "engine/Text/Font.h"

namespace Engine {
namespace {

constexpr const char* FileName = "fonts/Fonts.xml";

std::unique_ptr<Font> ReadFont(const Resources& resources, const XmlFile& file, pugi::xml_node element) {
  std::vector<std::string> typefaceNames;
  for (const pugi::xml_node typeface : element.children("Typeface")) {
    typefaceNames.push_back(std::string("fonts/") + typeface.attribute("file").value());
  }
  try {
    return std::make_unique<Font>(resources, typefaceNames);
  } catch (const std::exception& failure) {
    // Throws again with the element's file and line in front, since the font's own message knows
    // neither.
    file.Fail(element, failure.what());
  }
}

}  // namespace

FontLibrary::FontLibrary(const Resources& resources) {
  const XmlFile file(FileName, resources.Read(FileName));
  for (const pugi::xml_node element : file.Root().children()) {
    Guarded("Fonts", [&] {
      const std::string_view kind = element.name();
      const std::string name = element.attribute("name").value();
      if (kind != "Font" && kind != "Sprite") file.Fail(element, "expected a Font or a Sprite");
      if (name.empty()) file.Fail(element, "the name is missing");
      if (kind == "Font") {
        if (_fonts.contains(name)) file.Fail(element, "there is a font " + name + " already");
        // ReadFont runs before the map is touched, so a font that fails leaves its name free for a
        // later entry.
        _fonts.emplace(name, ReadFont(resources, file, element));
        // The default is the first font that loaded: if the first entry is faulty, the second
        // takes its place. The pointer stays good because the map holds the font through a
        // unique_ptr.
        if (!_default) _default = Find(name);
      } else {
        const auto index = ParseNumber<int>(element.attribute("index").value());
        // emplace does not overwrite: of two sprites with index 3, the first keeps it and the
        // second is reported.
        if (!index || !_spriteNames.emplace(*index, name).second) {
          file.Fail(element, "a sprite needs an index of its own");
        }
      }
    });
  }
  if (!_default) file.Fail(file.Root(), "there is no usable font");
  // Nearly every screen needs these, and now nobody is watching an animation yet.
  for (char32_t character = U' '; character <= U'~'; character++) _default->GlyphOf(character);
}

// Defined here because deleting a Font needs its full type, which the header does not include.
FontLibrary::~FontLibrary() = default;

Font* FontLibrary::Find(std::string_view name) const {
  const auto found = _fonts.find(name);
  return found != _fonts.end() ? found->second.get() : nullptr;
}

std::string_view FontLibrary::NameOf(const Font& font) const {
  // Goes through all fonts comparing addresses. The answer views the map's own key, so it must not
  // outlive the library.
  const auto found =
      std::ranges::find_if(_fonts, [&](const auto& entry) { return entry.second.get() == &font; });
  return found != _fonts.end() ? std::string_view(found->first) : std::string_view();
}

const Sprite* FontLibrary::FindSprite(std::string_view name) const {
  return _spriteLookup ? _spriteLookup(name) : nullptr;
}

const Sprite* FontLibrary::FindSprite(int index) const {
  const auto found = _spriteNames.find(index);
  return found != _spriteNames.end() ? FindSprite(found->second) : nullptr;
}

}  // namespace Engine
