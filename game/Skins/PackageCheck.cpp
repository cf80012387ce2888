#include "game/Skins/PackageCheck.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/Core/Digests.h"
#include "engine/Graphics/Quality.h"
#include "engine/Storage/Archive.h"
#include "engine/Storage/XmlFile.h"
#include "game/Skins/AssetCatalogue.h"

namespace Tovra::PackageCheck {
namespace {

using Engine::Resources;

// What a single picture takes. Many may be there at once, and each stays.
constexpr std::size_t MostPictureBytes = 1 << 20;
constexpr int LongestPictureSide = 512;

// What a place or a message is made of. Anything else could cover the way home.
void ExpectPlace(const Engine::XmlFile& layout) {
  constexpr std::string_view Elements[] = {"CountrySkin",
                                           "field",
                                           "Image",
                                           "item",
                                           "Label",
                                           "LocationSkin",
                                           "LocationSkinConcentrate",
                                           "MapLandmarksCountryWidget",
                                           "Object",
                                           "set",
                                           "TournamentSkin",
                                           "Use",
                                           "with"};
  constexpr std::string_view Folders[] = {"Floor/", "Map/", "Packages/", "Rooms/"};
  // One within the other, they may go deeper than any stack.
  std::vector<pugi::xml_node> elements{layout.Root()};
  while (!elements.empty()) {
    const pugi::xml_node element = elements.back();
    elements.pop_back();
    const std::string_view name = element.name();
    if (std::ranges::count(Elements, name) == 0) layout.Fail(element, "no place has one");
    for (const pugi::xml_attribute attribute : element.attributes()) {
      const std::string_view value = attribute.value();
      const auto begins = [value](std::string_view folder) { return value.starts_with(folder); };
      const bool isOutside = value.find("..") != value.npos ||
                             (value.find('/') != value.npos && std::ranges::none_of(Folders, begins));
      const bool isRead = name == "Label" && attribute.name() == std::string_view("text");
      // It would lie over all that can be pressed.
      const bool isOnTop = attribute.name() == std::string_view("layer");
      if (isOnTop || (isOutside && !isRead))
        layout.Fail(element, "no place has " + std::string(value.substr(0, 40)));
    }
    for (const pugi::xml_node child : element.children()) {
      if (child.type() == pugi::node_element) elements.push_back(child);
    }
  }
}

void ExpectOnePicture(const Resources& files) {
  for (const Engine::Quality quality : {Engine::Quality::High, Engine::Quality::Standard}) {
    int pages = 0;
    for (const std::string& name : files.List(Engine::AtlasFolder(quality))) {
      if (!name.ends_with(".xml")) continue;
      const Engine::XmlFile atlas(name, files.Read(name));
      for (const pugi::xml_node page : atlas.Root().children("Page")) {
        const int side = std::max(page.attribute("width").as_int(), page.attribute("height").as_int());
        if (side > LongestPictureSide || ++pages > 1) atlas.Fail(page, "it is too large for a picture");
      }
    }
  }
}

}  // namespace

Resources Unpack(const Engine::PackageIndex::Package& package, std::string_view bytes) {
  if (package.Sha256 != Engine::Digests::Sha256(bytes)) throw std::runtime_error("it is damaged");
  const bool isPicture = package.Carries(AssetCatalogue::PictureLabel);
  Resources files(Engine::Archive::Unpack(bytes, isPicture ? MostPictureBytes : MostBytes));
  if (isPicture) ExpectOnePicture(files);
  for (const std::string& name : files.List(OwnLayouts)) ExpectPlace(Engine::XmlFile(name, files.Read(name)));
  return files;
}

}  // namespace Tovra::PackageCheck
