/*
 * Turns the bytes of a package into resources once they have passed each check, and throws at the
 * first that fails. The fingerprint comes first, so altered bytes are never unpacked. Then come
 * the size limit, the limits for pictures where the package is labelled as one, and the rules for
 * layouts.
 */
#include "game/Skins/PackageCheck.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/Core/Digests.h"
#include "engine/Graphics/Quality.h"
#include "engine/Storage/Archive.h"
#include "engine/Storage/XmlFile.h"
#include "game/Skins/AssetCatalogue.h"
#include "game/Skins/PlaceCheck.h"

namespace Tovra::PackageCheck {
namespace {

using Engine::Resources;

// What a single picture takes. Many may be there at once, and each stays.
constexpr std::size_t MostPictureBytes = 1 << 20;
constexpr int LongestPictureSide = 512;

void ExpectOnePicture(const Resources& files) {
  for (const Engine::Quality quality : {Engine::Quality::High, Engine::Quality::Standard}) {
    int pages = 0;
    for (const std::string& name : files.List(Engine::AtlasFolder(quality))) {
      if (!name.ends_with(".xml")) continue;
      const Engine::XmlFile atlas(name, files.Read(name));
      for (const pugi::xml_node page : atlas.Root().children("Page")) {
        const int side = std::max(page.attribute("width").as_int(), page.attribute("height").as_int());
        // 512 by 512 passes and 512 by 513 fails. A second page fails as well, counted over all
        // atlases of one quality; the other quality starts again from zero.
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
  PlaceCheck::Expect(files);
  return files;
}

}  // namespace Tovra::PackageCheck
