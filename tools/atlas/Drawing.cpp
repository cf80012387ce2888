/*
 * Turns one SVG text into a sprite's picture, size, border and pivot. The text is parsed twice:
 * first as XML, for the attributes of its root, then by librsvg, which draws it through Cairo into
 * a buffer of 32-bit words. Those words are then converted one by one into plain colours. The
 * attributes are checked before the drawing begins, so a bad one costs no rendering.
 */
#include "tools/atlas/Drawing.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/Core/Owned.h"
#include "engine/Storage/XmlFile.h"

namespace Tools {
namespace {

using namespace Engine;

// In units of the SVG, before the scale to pixels is applied.
constexpr float LongestSide = 16384;

float ReadSide(const XmlFile& file, const char* attribute) {
  float side = 0;
  file.ReadNumbers(file.Root(), attribute, {&side, 1});
  if (side <= 0 || side > LongestSide) file.Fail(file.Root(), std::string(attribute) + " is out of range");
  return side;
}

Edges ReadBorder(const XmlFile& file, Vector2 size) {
  if (!file.Root().attribute("data-border")) return {};
  float margins[4];
  file.ReadNumbers(file.Root(), "data-border", margins);
  const Edges border{margins[0], margins[1], margins[2], margins[3]};
  if (std::ranges::min(margins) < 0) file.Fail(file.Root(), "data-border must not be negative");
  // Each axis must keep a strip between its margins: of a width of 100, margins of 40 and 59 pass,
  // 50 and 50 do not.
  if (border.Left + border.Right >= size.X || border.Bottom + border.Top >= size.Y) {
    file.Fail(file.Root(), "data-border leaves nothing to stretch");
  }
  return border;
}

Vector2 ReadPivot(const XmlFile& file) {
  float shares[] = {0.5f, 0.5f};
  if (file.Root().attribute("data-pivot")) file.ReadNumbers(file.Root(), "data-pivot", shares);
  return {shares[0], shares[1]};
}

// Cairo keeps a pixel in one word, its colours multiplied by its opacity.
ColorBytes FromCairo(std::uint32_t word) {
  const std::uint32_t opacity = word >> 24;
  // Nothing of the colour is left to recover, and the division below would be by zero.
  if (opacity == 0) return {};
  const auto channel = [&](int shift) {
    // Half the divisor is added to round to the nearest: 64 at opacity 128 gives (64 * 255 + 64) /
    // 128 = 128.
    return static_cast<std::uint8_t>(((word >> shift & 0xff) * 255 + opacity / 2) / opacity);
  };
  return {channel(16), channel(8), channel(0), static_cast<std::uint8_t>(opacity)};
}

Picture Render(const DrawingSource& source, Vector2 size, PixelSize pixels) {
  // Starts out transparent. Cairo draws straight into this buffer, so it must outlive the surface
  // and is declared before it.
  std::vector<std::uint32_t> words(static_cast<std::size_t>(pixels.Width) * pixels.Height);
  const Owned<cairo_surface_t, cairo_surface_destroy> surface(
      cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(words.data()), CAIRO_FORMAT_ARGB32,
                                          pixels.Width, pixels.Height, pixels.Width * 4));
  const Owned<cairo_t, cairo_destroy> context(cairo_create(surface.get()));
  cairo_scale(context.get(), pixels.Width / double{size.X}, pixels.Height / double{size.Y});

  GError* error = nullptr;
  const Owned<RsvgHandle, g_object_unref> svg(rsvg_handle_new_from_data(
      reinterpret_cast<const guint8*>(source.Text.data()), source.Text.size(), &error));
  const RsvgRectangle viewport{0, 0, size.X, size.Y};
  if (!svg || !rsvg_handle_render_document(svg.get(), context.get(), &viewport, &error)) {
    const Owned<GError, g_error_free> reason(error);
    throw std::runtime_error(source.File.string() + ": " + (reason ? reason->message : "cannot be drawn"));
  }
  // Cairo may hold back drawing until the flush, so the words must not be read earlier.
  cairo_surface_flush(surface.get());

  Picture picture(pixels);
  std::transform(words.begin(), words.end(), picture.Pixels().begin(), FromCairo);
  return picture;
}

}  // namespace

Drawing Drawing::FromSvg(const DrawingSource& source, float pixelsPerUnit) {
  const XmlFile file(source.File.string(), source.Text);
  const Vector2 size{ReadSide(file, "width"), ReadSide(file, "height")};
  // Rounded up, so that a part of a pixel still gets a whole one: 10.2 units at 2 pixels each take
  // 21.
  const auto toPixels = [&](float units) { return static_cast<int>(std::ceil(units * pixelsPerUnit)); };
  return {source.Name,
          size,
          ReadBorder(file, size),
          ReadPivot(file),
          file.Root().attribute("data-hit-mask").as_bool(),
          Render(source, size, {toPixels(size.X), toPixels(size.Y)})};
}

}  // namespace Tools
