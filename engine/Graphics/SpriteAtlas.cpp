#include "engine/Graphics/SpriteAtlas.h"

#include <array>
#include <stdexcept>

#include "engine/Graphics/PictureTexture.h"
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
  const PixelSize size{element.attribute("width").as_int(), element.attribute("height").as_int()};
  if (size.Width < 1 || size.Height < 1) file.Fail(element, "width and height must be above 0");
  return size;
}

Sprite ReadSprite(const XmlFile& file, pugi::xml_node element, Texture& page) {
  const PixelPoint corner{element.attribute("x").as_int(), element.attribute("y").as_int()};
  const PixelSize pixels = ReadPixelSize(file, element);
  if (corner.X < 0 || corner.X > page.Size().Width - pixels.Width || corner.Y < 0 ||
      corner.Y > page.Size().Height - pixels.Height) {
    file.Fail(element, "the sprite lies outside its page");
  }
  const auto size = Numbers<2>(file, element, "size");
  if (size[0] <= 0 || size[1] <= 0) file.Fail(element, "size must be above 0");
  const auto visible = Numbers<4>(file, element, "visible");
  const auto border = Numbers<4>(file, element, "border");
  return {.Page = &page,
          .Coordinates = page.Coordinates(corner, pixels),
          .Size = {size[0], size[1]},
          .Visible = {{visible[0], visible[1]}, {visible[2], visible[3]}},
          .Border = {border[0], border[1], border[2], border[3]},
          .IsOpaque = element.attribute("opaque").as_bool()};
}

}  // namespace

SpriteAtlas::SpriteAtlas(const Resources& resources, std::string name, Quality quality)
    : _name(std::move(name)) {
  const std::string indexName = AtlasFolder(quality) + _name + ".xml";
  const XmlFile index(indexName, resources.Read(indexName));
  for (const pugi::xml_node page : index.Root().children("Page")) {
    const std::string pictureName = AtlasFolder(quality) + page.attribute("file").value();
    const auto load = [resources, pictureName] { return Picture::FromPng(resources.Read(pictureName)); };
    _pages.push_back(std::make_unique<PictureTexture>(ReadPixelSize(index, page), load));
    for (const pugi::xml_node sprite : page.children("Sprite")) {
      _sprites.emplace(sprite.attribute("name").value(), ReadSprite(index, sprite, *_pages.back()));
    }
  }
}

SpriteAtlas::~SpriteAtlas() = default;

const Sprite& SpriteAtlas::Get(std::string_view name) const {
  const auto found = _sprites.find(name);
  if (found == _sprites.end())
    throw std::out_of_range("the atlas " + _name + " has no sprite " + std::string(name));
  return found->second;
}

}  // namespace Engine
