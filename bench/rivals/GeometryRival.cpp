#include "bench/rivals/GeometryRival.h"

#include <SDL.h>

#include <vector>

#include "engine/Core/Owned.h"
#include "engine/Platform/SdlFailure.h"

namespace Bench {

using namespace Engine;

struct GeometryRival::Parts {
  Owned<SDL_Window, SDL_DestroyWindow> Window;
  Owned<SDL_Renderer, SDL_DestroyRenderer> Renderer;
  Owned<SDL_Texture, SDL_DestroyTexture> Page;
  std::vector<Tile> Tiles;
  std::vector<SDL_Vertex> Vertices;
  std::vector<int> Indexes;
};

GeometryRival::GeometryRival(PixelSize screen, PixelSize page, std::span<const Tile> tiles)
    : _parts(std::make_unique<Parts>()) {
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
  Parts& parts = *_parts;
  parts.Window.reset(SDL_CreateWindow("", 0, 0, screen.Width, screen.Height, SDL_WINDOW_OPENGL));
  if (parts.Window) parts.Renderer.reset(SDL_CreateRenderer(parts.Window.get(), -1, 0));
  if (!parts.Renderer) ThrowSdlFailure("cannot start the rival's renderer");
  parts.Page.reset(SDL_CreateTexture(parts.Renderer.get(), SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC,
                                     page.Width, page.Height));
  if (!parts.Page) ThrowSdlFailure("cannot make the rival's texture");
  SDL_SetTextureBlendMode(parts.Page.get(), SDL_BLENDMODE_BLEND);

  parts.Tiles.assign(tiles.begin(), tiles.end());
  parts.Vertices.resize(tiles.size() * 4);
  for (int first = 0; first < std::ssize(parts.Vertices); first += 4) {
    for (const int corner : {0, 1, 2, 0, 2, 3}) parts.Indexes.push_back(first + corner);
  }
}

GeometryRival::~GeometryRival() = default;

void GeometryRival::DrawFrame(float shift) {
  constexpr SDL_Color White{255, 255, 255, 255};
  Parts& parts = *_parts;
  SDL_RenderClear(parts.Renderer.get());
  SDL_Vertex* vertex = parts.Vertices.data();
  for (const auto& [area, at] : parts.Tiles) {
    const float left = area.Min.X + shift;
    const float right = area.Max.X + shift;
    *vertex++ = {{left, area.Min.Y}, White, {at.Min.X, at.Min.Y}};
    *vertex++ = {{right, area.Min.Y}, White, {at.Max.X, at.Min.Y}};
    *vertex++ = {{right, area.Max.Y}, White, {at.Max.X, at.Max.Y}};
    *vertex++ = {{left, area.Max.Y}, White, {at.Min.X, at.Max.Y}};
  }
  if (SDL_RenderGeometry(parts.Renderer.get(), parts.Page.get(), parts.Vertices.data(),
                         static_cast<int>(parts.Vertices.size()), parts.Indexes.data(),
                         static_cast<int>(parts.Indexes.size())) != 0) {
    ThrowSdlFailure("the rival cannot draw");
  }
  SDL_RenderPresent(parts.Renderer.get());
}

}  // namespace Bench
