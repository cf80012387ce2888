/*
 * Builds an atlas from its XML index: the constructor walks the Page elements and, within each,
 * the Sprite elements, and the Read functions check measures before anything is made of them. Each
 * sprite points at its page, so the pages are held by pointer and stay put while the list grows.
 * Bad measures end the whole atlas, whereas a missing picture costs only that page its art.
 */
#include "engine/Graphics/SpriteAtlas.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/Core/Guarded.h"
#include "engine/Graphics/AtlasPage.h"
#include "engine/Storage/Resources.h"
#include "engine/Storage/XmlFile.h"

namespace Engine {
namespace {

template <std::size_t Count>
std::array<float, Count> Numbers(const XmlFile& file, pugi::xml_node element, const char* attribute) {
  std::array<float, Count> numbers{};
  file.ReadNumbers(element, attribute, numbers);
  return numbers;
}

PixelSize ReadPixelSize(const XmlFile& file, pugi::xml_node element) {
  // A missing attribute reads as 0 and so fails the check below.
  const PixelSize size{element.attribute("width").as_int(), element.attribute("height").as_int()};
  if (size.Width < 1 || size.Height < 1) file.Fail(element, "width and height must be above 0");
  if (std::max(size.Width, size.Height) > LongestPageSide) file.Fail(element, "width or height is too large");
  return size;
}

PixelPoint ReadCorner(const XmlFile& file, pugi::xml_node element, PixelSize pixels, PixelSize page) {
  const PixelPoint corner{element.attribute("x").as_int(), element.attribute("y").as_int()};
  // On a page 1024 wide a sprite of 100 may begin at 924 at most. One wider than its page makes
  // the limit negative, so no corner passes.
  if (corner.X < 0 || corner.X > page.Width - pixels.Width || corner.Y < 0 ||
      corner.Y > page.Height - pixels.Height) {
    file.Fail(element, "the sprite lies outside its page");
  }
  return corner;
}

std::optional<HitMask> ReadHitMask(const XmlFile& file, pugi::xml_node element, PixelSize pixels) {
  if (!element.attribute("hits")) return std::nullopt;
  std::optional<HitMask> mask = HitMask::FromText(element.attribute("hits").value(), pixels);
  if (!mask) file.Fail(element, "hits does not fit the sprite");
  return mask;
}

Sprite ReadSprite(const XmlFile& file, pugi::xml_node element, Texture& page) {
  // These pixels measure the part stored on the page, while size measures the whole sprite in
  // units.
  const PixelSize pixels = ReadPixelSize(file, element);
  const PixelPoint corner = ReadCorner(file, element, pixels, page.Size());
  const auto size = Numbers<2>(file, element, "size");
  if (size[0] <= 0 || size[1] <= 0) file.Fail(element, "size must be above 0");
  const auto visible = Numbers<4>(file, element, "visible");
  const auto border = Numbers<4>(file, element, "border");
  // Or it would be drawn over whatever stands around it.
  const auto isShare = [](float number) { return number >= 0 && number <= 1; };
  if (!std::ranges::all_of(visible, isShare)) file.Fail(element, "visible must lie within the sprite");
  if (!std::ranges::all_of(border, [](float margin) { return margin >= 0; }))
    file.Fail(element, "border must not be below 0");
  const auto pivot = Numbers<2>(file, element, "pivot");
  // Visible is read as lower left, then upper right, and the border as left, bottom, right, top.
  // The pivot is not checked, so it may lie outside the sprite.
  return {.Name = element.attribute("name").value(),
          .Page = &page,
          .Coordinates = page.Coordinates(corner, pixels),
          .Size = {size[0], size[1]},
          .Pivot = {pivot[0], pivot[1]},
          .Visible = {{visible[0], visible[1]}, {visible[2], visible[3]}},
          .Border = {border[0], border[1], border[2], border[3]},
          .IsOpaque = element.attribute("opaque").as_bool(),
          .hitMask = ReadHitMask(file, element, pixels)};
}

std::unique_ptr<AtlasPage> ReadPage(const XmlFile& file, pugi::xml_node element, const Resources& resources,
                                    Quality quality) {
  std::string name = AtlasFolder(quality) + element.attribute("file").value();
  const PixelSize size = ReadPixelSize(file, element);
  std::optional<PixelPoint> white;
  if (const pugi::xml_node spot = element.child("White")) white = ReadCorner(file, spot, {1, 1}, size);
  // A failure in here is reported and ends only this check. The page is still made at its declared
  // size, so the coordinates of its sprites hold.
  const bool exists = Guarded("sprites", [&] {
    if (!resources.Has(name)) file.Fail(element, "there is no picture " + name);
  });
  if (!exists) name.clear();
  auto page = std::make_unique<AtlasPage>(resources, std::move(name), size);
  if (white) page->SetWhitePixel(*white);
  return page;
}

}  // namespace

SpriteAtlas::SpriteAtlas(const Resources& resources, std::string name, Quality quality)
    : _name(std::move(name)) {
  const std::string indexName = AtlasFolder(quality) + _name + ".xml";
  const XmlFile index(indexName, resources.Read(indexName));
  if (std::string_view(index.Root().name()) != "Atlas") index.Fail(index.Root(), "this is no atlas");
  for (const pugi::xml_node page : index.Root().children("Page")) {
    _pages.push_back(ReadPage(index, page, resources, quality));
    for (const pugi::xml_node sprite : page.children("Sprite")) {
      // The page was added just before, so back() is the one that holds these sprites. Of two with
      // the same name in one atlas the first stays.
      _sprites.emplace(sprite.attribute("name").value(), ReadSprite(index, sprite, *_pages.back()));
    }
  }
}

// Stands here because deleting the pages needs the complete AtlasPage, which the header does not
// include.
SpriteAtlas::~SpriteAtlas() = default;

const Sprite& SpriteAtlas::Get(std::string_view name) const {
  const auto found = _sprites.find(name);
  if (found == _sprites.end())
    throw std::out_of_range("the atlas " + _name + " has no sprite " + std::string(name));
  return found->second;
}

}  // namespace Engine
