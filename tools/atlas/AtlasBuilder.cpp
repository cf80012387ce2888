#include "tools/atlas/AtlasBuilder.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <stdexcept>

#include "engine/Core/NumberText.h"
#include "engine/Graphics/HitMask.h"
#include "engine/Graphics/ShelfPacker.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/XmlFile.h"
#include "tools/atlas/Drawing.h"

namespace Tools {
namespace {

using namespace Engine;

// A sprite's outermost pixels are repeated around it, so that filtering never reaches its neighbour.
constexpr int Rim = 1;

// The part of a drawing that is stored, and where.
struct Cutout {
  Drawing drawing;
  PixelPoint From;
  PixelSize Size;
  PixelPoint To;

  PixelSize SizeWithRim() const { return {Size.Width + 2 * Rim, Size.Height + 2 * Rim}; }
};

struct Page {
  ShelfPacker Packer;
  std::vector<const Cutout*> Cutouts;
  std::optional<PixelPoint> White;
};

Cutout Trim(Drawing drawing) {
  const PixelSize whole = drawing.Pixels.Size();
  if (drawing.Border != Edges{}) return {std::move(drawing), {}, whole};

  PixelPoint first{whole.Width, whole.Height};
  PixelPoint last{-1, -1};
  for (int y = 0; y < whole.Height; y++) {
    for (int x = 0; x < whole.Width; x++) {
      if (drawing.Pixels.At(x, y).A == 0) continue;
      first = {std::min(first.X, x), std::min(first.Y, y)};
      last = {std::max(last.X, x), std::max(last.Y, y)};
    }
  }
  if (last.X < 0) throw std::runtime_error("the drawing " + drawing.Name + " shows nothing");
  // One transparent pixel stays on each side: it keeps the edge smooth when the sprite turns.
  first = {std::max(first.X - 1, 0), std::max(first.Y - 1, 0)};
  const PixelPoint end{std::min(last.X + 2, whole.Width), std::min(last.Y + 2, whole.Height)};
  return {std::move(drawing), first, {end.X - first.X, end.Y - first.Y}};
}

// Roughly square, so that a small atlas does not become one long row.
int PageWidth(const std::vector<Cutout>& cutouts) {
  double area = 0;
  int widest = 0;
  for (const Cutout& cutout : cutouts) {
    const PixelSize size = cutout.SizeWithRim();
    area += static_cast<double>(size.Width) * size.Height;
    widest = std::max(widest, size.Width);
  }
  return std::min(std::max(widest, static_cast<int>(std::sqrt(area) * 1.2)), LongestPageSide);
}

bool Place(Cutout& cutout, Page& page) {
  const auto corner = page.Packer.Place(cutout.SizeWithRim());
  if (!corner) return false;
  cutout.To = {corner->X + Rim, corner->Y + Rim};
  page.Cutouts.push_back(&cutout);
  return true;
}

std::vector<Page> Pack(std::vector<Cutout>& cutouts) {
  std::stable_sort(cutouts.begin(), cutouts.end(),
                   [](const Cutout& a, const Cutout& b) { return a.Size.Height > b.Size.Height; });
  const Page emptyPage{ShelfPacker({PageWidth(cutouts), LongestPageSide})};
  std::vector<Page> pages;
  for (Cutout& cutout : cutouts) {
    if (std::any_of(pages.begin(), pages.end(), [&](Page& page) { return Place(cutout, page); })) continue;
    if (!Place(cutout, pages.emplace_back(emptyPage))) {
      throw std::runtime_error("the drawing " + cutout.drawing.Name + " is larger than an atlas page");
    }
  }
  for (Page& page : pages) {
    const auto corner = page.Packer.Place({1 + 2 * Rim, 1 + 2 * Rim});
    if (corner) page.White = {corner->X + Rim, corner->Y + Rim};
  }
  return pages;
}

Picture Compose(const Page& page) {
  Picture picture(page.Packer.UsedSize());
  for (const Cutout* cutout : page.Cutouts) {
    const auto [width, height] = cutout->Size;
    for (int y = -Rim; y < height + Rim; y++) {
      for (int x = -Rim; x < width + Rim; x++) {
        picture.At(cutout->To.X + x, cutout->To.Y + y) = cutout->drawing.Pixels.At(
            cutout->From.X + std::clamp(x, 0, width - 1), cutout->From.Y + std::clamp(y, 0, height - 1));
      }
    }
  }
  if (page.White) {
    for (int y = -Rim; y <= Rim; y++) {
      for (int x = -Rim; x <= Rim; x++)
        picture.At(page.White->X + x, page.White->Y + y) = {255, 255, 255, 255};
    }
  }
  return picture;
}

void SetNumbers(pugi::xml_node element, const char* attribute, std::initializer_list<double> numbers) {
  std::string text;
  for (const double number : numbers) text += (text.empty() ? "" : " ") + ShortestText(number);
  element.append_attribute(attribute) = text.c_str();
}

void SetCorner(pugi::xml_node element, PixelPoint corner) {
  element.append_attribute("x") = corner.X;
  element.append_attribute("y") = corner.Y;
}

void SetPixelSize(pugi::xml_node element, PixelSize size) {
  element.append_attribute("width") = size.Width;
  element.append_attribute("height") = size.Height;
}

void Describe(const Cutout& cutout, pugi::xml_node element) {
  const Drawing& drawing = cutout.drawing;
  const double width = drawing.Pixels.Size().Width;
  const double height = drawing.Pixels.Size().Height;
  const auto pixels = drawing.Pixels.Pixels();
  element.append_attribute("name") = drawing.Name.c_str();
  SetCorner(element, cutout.To);
  SetPixelSize(element, cutout.Size);
  SetNumbers(element, "size", {drawing.Size.X, drawing.Size.Y});
  SetNumbers(element, "pivot", {drawing.Pivot.X, drawing.Pivot.Y});
  SetNumbers(element, "visible",
             {cutout.From.X / width, 1 - (cutout.From.Y + cutout.Size.Height) / height,
              (cutout.From.X + cutout.Size.Width) / width, 1 - cutout.From.Y / height});
  SetNumbers(element, "border",
             {drawing.Border.Left, drawing.Border.Bottom, drawing.Border.Right, drawing.Border.Top});
  element.append_attribute("opaque") =
      std::all_of(pixels.begin(), pixels.end(), [](ColorBytes pixel) { return pixel.A == 255; });
  if (drawing.HasHitMask) {
    element.append_attribute("hits") = HitMask::TextOf(drawing.Pixels, cutout.From, cutout.Size).c_str();
  }
}

void Write(const std::filesystem::path& folder, const std::string& name, std::vector<Cutout>& cutouts) {
  std::filesystem::create_directories(folder);
  pugi::xml_document index;
  pugi::xml_node root = index.append_child("Atlas");
  int pageNumber = 0;
  for (const Page& page : Pack(cutouts)) {
    const std::string fileName = name + "." + std::to_string(++pageNumber) + ".png";
    Picture picture = Compose(page);
    // Here, so that no start of the game has to.
    picture.Premultiply();
    Files::Write(folder / fileName, picture.ToPng());
    pugi::xml_node element = root.append_child("Page");
    element.append_attribute("file") = fileName.c_str();
    SetPixelSize(element, page.Packer.UsedSize());
    if (page.White) SetCorner(element.append_child("White"), *page.White);
    for (const Cutout* cutout : page.Cutouts) Describe(*cutout, element.append_child("Sprite"));
  }
  std::ostringstream text;
  index.save(text, "  ");
  Files::Write(folder / (name + ".xml"), text.str());
}

}  // namespace

void BuildAtlas(const std::filesystem::path& resourceFolder, const std::string& name, Quality quality,
                std::span<const std::filesystem::path> svgFiles, const std::filesystem::path& tableFolder) {
  std::map<std::string, std::vector<Cutout>> atlases;
  atlases[name];
  std::set<std::string> names;
  for (const std::filesystem::path& file : svgFiles) {
    for (const DrawingSource& source : DrawingSource::Read(file, tableFolder)) {
      if (!names.insert(source.Name).second) {
        throw std::runtime_error(file.string() + ": the atlas has another drawing named " + source.Name);
      }
      const XmlFile svg(file.string(), source.Text);
      const auto add = [&](const char* atlas, const std::string& ending, float scale) {
        Cutout cutout = Trim(Drawing::FromSvg(source, PixelsPerUnit(quality) * scale));
        cutout.drawing.Name += ending;
        atlases[atlas].push_back(std::move(cutout));
      };
      add(svg.Root().attribute("data-atlas").as_string(name.c_str()), "",
          svg.Root().attribute("data-pixels").as_float(1));
      const float small = svg.Root().attribute("data-small").as_float();
      if (small > 0) add(name.c_str(), "-Small", small);
      const float large = svg.Root().attribute("data-large").as_float();
      if (large > 0) add(("Large-" + name).c_str(), "-Large", large);
    }
  }
  for (auto& [atlas, cutouts] : atlases) Write(resourceFolder / AtlasFolder(quality), atlas, cutouts);
}

}  // namespace Tools
