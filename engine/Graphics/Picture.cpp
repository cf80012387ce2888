/*
 * Keeps pixels in one block, row after row, to be changed in place or encoded as PNG.
 */
#include "engine/Graphics/Picture.h"

#include <png.h>

#include <algorithm>
#include <stdexcept>

namespace Engine {

Picture::Picture(PixelSize size) : _size(size), _pixels(Index(0, size.Height)) {}

std::string Picture::ToPng() const {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = _size.Width;
  image.height = _size.Height;
  image.format = PNG_FORMAT_RGBA;
  // Room for the largest possible result, cut to the true size afterwards.
  std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
  png_alloc_size_t size = bytes.size();
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, _pixels.data(), 0, nullptr))
    throw std::runtime_error(std::string("cannot encode a picture: ") + image.message);
  bytes.resize(size);
  return bytes;
}

void Picture::Premultiply() {
  for (ColorBytes& pixel : _pixels) {
    // Adding 127 rounds to the nearest: 3 at opacity 128 is 384 / 255, about 1.5, and becomes 2. A
    // second pass would darken the pixels again.
    for (std::uint8_t* channel : {&pixel.R, &pixel.G, &pixel.B}) *channel = (*channel * pixel.A + 127) / 255;
  }
}

void Picture::Resize(PixelSize size) {
  _size = size;
  _pixels.resize(Index(0, size.Height));
}

void Picture::FlipVertically() {
  // The middle row of an odd height stays.
  for (int top = 0, bottom = _size.Height - 1; top < bottom; top++, bottom--) {
    std::swap_ranges(&At(0, top), &At(0, top) + _size.Width, &At(0, bottom));
  }
}

}  // namespace Engine
