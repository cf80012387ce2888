#include "engine/Graphics/Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>

#include "engine/Core/Owned.h"
#include "engine/Platform/SdlFailure.h"

namespace Engine {
namespace {

using Surface = Owned<SDL_Surface, SDL_FreeSurface>;
using Stream = Owned<SDL_RWops, SDL_RWclose>;

}  // namespace

Picture::Picture(PixelSize size) : _size(size), _pixels(Index(0, size.Height)) {}

Picture Picture::FromPng(std::string_view bytes) {
  const Stream stream(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())));
  const Surface decoded(stream ? IMG_LoadPNG_RW(stream.get()) : nullptr);
  const Surface surface(decoded ? SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0)
                                : nullptr);
  if (!surface) ThrowSdlFailure("cannot decode a picture");

  Picture picture({surface->w, surface->h});
  const auto* row = static_cast<const char*>(surface->pixels);
  for (int y = 0; y < surface->h; y++, row += surface->pitch) {
    std::memcpy(static_cast<void*>(&picture.At(0, y)), row, surface->w * sizeof(ColorBytes));
  }
  return picture;
}

std::string Picture::ToPng() const {
  const int rowBytes = _size.Width * static_cast<int>(sizeof(ColorBytes));
  const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<ColorBytes*>(_pixels.data()),
                                                           _size.Width, _size.Height, 32, rowBytes,
                                                           SDL_PIXELFORMAT_RGBA32));
  // SDL's memory streams are of a fixed size; this one grows.
  std::string bytes;
  SDL_RWops stream{};
  stream.hidden.unknown.data1 = &bytes;
  stream.write = [](SDL_RWops* self, const void* data, std::size_t size, std::size_t count) {
    static_cast<std::string*>(self->hidden.unknown.data1)
        ->append(static_cast<const char*>(data), size * count);
    return count;
  };
  if (!surface || IMG_SavePNG_RW(surface.get(), &stream, 0) != 0) ThrowSdlFailure("cannot encode a picture");
  return bytes;
}

void Picture::FlipVertically() {
  for (int top = 0, bottom = _size.Height - 1; top < bottom; top++, bottom--) {
    std::swap_ranges(&At(0, top), &At(0, top) + _size.Width, &At(0, bottom));
  }
}

}  // namespace Engine
