/*
 * Draws textured quads through SDL's own renderer, in one of two ways. DrawFrame builds the
 * vertices of its fixed tiles anew each frame and draws them in one call. Record turns a DrawList
 * into vertices once, and Replay then draws them batch by batch as often as wanted. Both ways
 * share one vertex and one index buffer, and a failure to create or draw throws.
 */
#include "bench/rivals/GeometryRival.h"

#include <SDL.h>

#include <map>
#include <vector>

#include "engine/Core/Owned.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/Texture.h"
#include "engine/Platform/SdlFailure.h"

namespace Bench {

using namespace Engine;

struct GeometryRival::Parts {
  // The order matters: members are destroyed from the last to the first, so the textures go before
  // the renderer and the renderer before its window.
  Owned<SDL_Window, SDL_DestroyWindow> Window;
  Owned<SDL_Renderer, SDL_DestroyRenderer> Renderer;
  Owned<SDL_Texture, SDL_DestroyTexture> Page;
  std::vector<Tile> Tiles;
  std::vector<SDL_Vertex> Vertices;
  std::vector<int> Indexes;
  std::vector<Batch> Batches;
  std::map<const Texture*, Owned<SDL_Texture, SDL_DestroyTexture>> Pages;
  std::vector<SDL_Texture*> PageOfBatch;

  void SetQuadCount(std::size_t count) {
    Vertices.resize(count * 4);
    Indexes.clear();
    // Each quad becomes two triangles that share a diagonal: the second one has the indexes 4, 5,
    // 6 and 4, 6, 7.
    for (int first = 0; first < std::ssize(Vertices); first += 4) {
      for (const int corner : {0, 1, 2, 0, 2, 3}) Indexes.push_back(first + corner);
    }
  }

  // The caller takes ownership of the result. The texture gets its size and blending here, but no
  // pixels.
  SDL_Texture* MakePage(PixelSize size) const {
    SDL_Texture* page = SDL_CreateTexture(Renderer.get(), SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC,
                                          size.Width, size.Height);
    if (!page) ThrowSdlFailure("cannot make the rival's texture");
    SDL_SetTextureBlendMode(page, SDL_BLENDMODE_BLEND);
    return page;
  }

  void Draw(SDL_Texture* page, std::size_t firstQuad, std::size_t quadCount) const {
    const int count = static_cast<int>(quadCount);
    // Indexes count from the vertex pointer that is passed, so they are read from their beginning
    // for any first quad: quad 3 starts at vertex 12, which is then index 0.
    if (SDL_RenderGeometry(Renderer.get(), page, &Vertices[firstQuad * 4], count * 4, Indexes.data(),
                           count * 6) != 0) {
      ThrowSdlFailure("the rival cannot draw");
    }
  }
};

GeometryRival::GeometryRival(PixelSize screen, PixelSize page, std::span<const Tile> tiles)
    : _parts(std::make_unique<Parts>()) {
  // Set before anything is created, because SDL reads the driver when it makes a renderer and the
  // scale quality when it makes a texture.
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
  Parts& parts = *_parts;
  parts.Window.reset(SDL_CreateWindow("", 0, 0, screen.Width, screen.Height, SDL_WINDOW_OPENGL));
  // Without a window the renderer stays null, so the one check below covers both failures.
  if (parts.Window) parts.Renderer.reset(SDL_CreateRenderer(parts.Window.get(), -1, 0));
  if (!parts.Renderer) ThrowSdlFailure("cannot start the rival's renderer");
  parts.Page.reset(parts.MakePage(page));
  parts.Tiles.assign(tiles.begin(), tiles.end());
  parts.SetQuadCount(tiles.size());
}

// Stands here because the unique_ptr needs the complete Parts to destroy it.
GeometryRival::~GeometryRival() = default;

void GeometryRival::DrawFrame(float shift) {
  constexpr SDL_Color White{255, 255, 255, 255};
  Parts& parts = *_parts;
  SDL_RenderClear(parts.Renderer.get());
  SDL_Vertex* vertex = parts.Vertices.data();
  // The corners go round the quad, as the index pattern expects. The shift moves the place on the
  // screen but not the part of the page that is shown.
  for (const auto& [area, at] : parts.Tiles) {
    const float left = area.Min.X + shift;
    const float right = area.Max.X + shift;
    *vertex++ = {{left, area.Min.Y}, White, {at.Min.X, at.Min.Y}};
    *vertex++ = {{right, area.Min.Y}, White, {at.Max.X, at.Min.Y}};
    *vertex++ = {{right, area.Max.Y}, White, {at.Max.X, at.Max.Y}};
    *vertex++ = {{left, area.Max.Y}, White, {at.Min.X, at.Max.Y}};
  }
  parts.Draw(parts.Page.get(), 0, parts.Tiles.size());
  SDL_RenderPresent(parts.Renderer.get());
}

void GeometryRival::Record(const DrawList& list) {
  Parts& parts = *_parts;
  // With the tiles gone, a later DrawFrame writes nothing over the recorded vertices.
  parts.Tiles.clear();
  parts.SetQuadCount(list.Quads().size());
  SDL_Vertex* vertex = parts.Vertices.data();
  for (const Quad& quad : list.Quads()) {
    for (const auto& [position, u, v, paint] : quad) {
      // From units to pixels, counted from the view's corner: at 100 pixels per unit, x = 3 in a
      // view that starts at 2 becomes 100.
      const Vector2 pixel = (position - list.View().Min) * list.PixelsPerUnit();
      const auto [red, green, blue, alpha] = paint.Tint;
      *vertex++ = {{pixel.X, pixel.Y}, {red, green, blue, alpha}, {u / 65535.0f, v / 65535.0f}};
    }
  }
  // The batches are copied, so Replay does not need the list any more.
  parts.Batches.assign(list.Batches().begin(), list.Batches().end());
  parts.PageOfBatch.clear();
  for (const Batch& batch : parts.Batches) {
    // An empty entry appears when a texture is first met and is filled at once; later batches and
    // recordings with that texture use the same page. The map owns the pages, and PageOfBatch only
    // points to them.
    auto& page = parts.Pages[batch.material.texture];
    if (!page) page.reset(parts.MakePage(batch.material.texture->Size()));
    parts.PageOfBatch.push_back(page.get());
  }
}

// Changes none of the recorded data, so each call draws the same. Before any Record there are no
// batches, and it only clears and presents.
void GeometryRival::Replay() {
  const Parts& parts = *_parts;
  SDL_RenderClear(parts.Renderer.get());
  for (std::size_t index = 0; index < parts.Batches.size(); index++) {
    parts.Draw(parts.PageOfBatch[index], parts.Batches[index].FirstQuad, parts.Batches[index].QuadCount);
  }
  SDL_RenderPresent(parts.Renderer.get());
}

}  // namespace Bench
