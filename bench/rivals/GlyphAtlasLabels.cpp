/*
 * Draws changing number labels as textured quads through SDL's renderer. The constructor renders
 * the font's visible ASCII characters side by side into one texture, notes where each lies, and
 * fills the index list once, since the quads share one pattern. Each frame then rewrites the
 * vertices from the label texts and sends them in a single geometry call. TextOf and PlaceOf
 * depend on nothing but their arguments, so another drawer can show the same labels.
 */
#include "bench/rivals/GlyphAtlasLabels.h"

#include <SDL.h>
#include <freetype/freetype.h>

#include <cstdio>
#include <stdexcept>
#include <vector>

#include "bench/rivals/GraphicsContext.h"
#include "engine/Core/Owned.h"
#include "engine/Platform/SdlFailure.h"

namespace Bench {
namespace {

using Engine::Owned;

constexpr int AtlasWidth = 2048;
constexpr int AtlasHeight = 64;
// One quad for each byte of a text buffer: 500 labels of 16 bytes give 8000 quads, though a label
// such as 123.09Md fills only 8.
constexpr int MostQuads = Labels::Count * sizeof(Labels::Buffer);

struct AtlasGlyph {
  float X = 0;
  float Width = 0;
  float Height = 0;
  float Advance = 0;
};

using AtlasGlyphs = std::array<AtlasGlyph, 128>;

std::vector<SDL_Color> DrawAtlas(std::string_view fontBytes, AtlasGlyphs& glyphs) {
  FT_Library library = nullptr;
  FT_Init_FreeType(&library);
  // Ending the library also frees the face opened from it, so the face has no owner of its own.
  const Owned<FT_LibraryRec_, FT_Done_FreeType> owner(library);
  FT_Face face = nullptr;
  if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(fontBytes.data()), std::ssize(fontBytes),
                         0, &face) != 0) {
    throw std::runtime_error("cannot read the rival's font");
  }
  FT_Set_Pixel_Sizes(face, 0, Labels::Size);

  std::vector<SDL_Color> pixels(AtlasWidth * AtlasHeight);
  unsigned left = 0;
  for (char character = '!'; character <= '~'; character++) {
    // A character that fails to load keeps its zeros, so it later gives an empty quad and takes no
    // room.
    if (FT_Load_Char(face, character, FT_LOAD_RENDER) != 0) continue;
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    for (unsigned y = 0; y < bitmap.rows; y++) {
      for (unsigned x = 0; x < bitmap.width; x++) {
        pixels.at(y * AtlasWidth + left + x) = {255, 255, 255, bitmap.buffer[y * bitmap.pitch + x]};
      }
    }
    // The advance comes in 64ths of a pixel: 832 means 13 pixels.
    glyphs[character] = {static_cast<float>(left), static_cast<float>(bitmap.width),
                         static_cast<float>(bitmap.rows), face->glyph->advance.x / 64.0f};
    // The empty column keeps linear filtering from picking up the edge of the neighbouring letter.
    left += bitmap.width + 1;
  }
  return pixels;
}

}  // namespace

// Label 3 in frame 2 reads 123.09Md: 3 * 7 + 2 + 100, then 3 + 2 * 3, then the fourth letter.
std::string_view Labels::TextOf(int label, int frame, Buffer& buffer) {
  const int length =
      std::snprintf(buffer.data(), buffer.size(), "%d.%02dM%c", (label * 7 + frame) % 900 + 100,
                    (label + frame * 3) % 100, 'a' + label % 26);
  return {buffer.data(), static_cast<std::size_t>(length)};
}

// Twelve to a row: label 25 stands in column 1 of row 2, at 105, 32.
Engine::Vector2 Labels::PlaceOf(int label) {
  return {static_cast<float>(label % 12 * 105), static_cast<float>(label / 12 * 16)};
}

struct GlyphAtlasLabels::Parts {
  // Members end in reverse order, so the renderer goes before its window and takes the atlas
  // texture with it.
  Owned<SDL_Window, SDL_DestroyWindow> Window;
  Owned<SDL_Renderer, SDL_DestroyRenderer> Renderer;
  SDL_Texture* Atlas = nullptr;
  AtlasGlyphs Glyphs;
  std::vector<SDL_Vertex> Vertices = std::vector<SDL_Vertex>(MostQuads * 4);
  std::vector<int> Indexes;
};

GlyphAtlasLabels::GlyphAtlasLabels(std::string_view fontBytes) : _parts(std::make_unique<Parts>()) {
  // SDL reads these hints when it makes the renderer and the texture, so they come first. Batching
  // is asked for because naming a driver turns it off by default.
  SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
  _parts->Window.reset(
      SDL_CreateWindow("", 0, 0, Labels::Screen.Width, Labels::Screen.Height, SDL_WINDOW_OPENGL));
  _parts->Renderer.reset(SDL_CreateRenderer(_parts->Window.get(), -1, 0));
  _parts->Atlas = SDL_CreateTexture(_parts->Renderer.get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                    AtlasWidth, AtlasHeight);
  if (!_parts->Atlas) Engine::ThrowSdlFailure("cannot start the rival's renderer");
  SDL_UpdateTexture(_parts->Atlas, nullptr, DrawAtlas(fontBytes, _parts->Glyphs).data(),
                    AtlasWidth * sizeof(SDL_Color));
  SDL_SetTextureBlendMode(_parts->Atlas, SDL_BLENDMODE_BLEND);
  for (int first = 0; first < MostQuads * 4; first += 4) {
    for (const int corner : {0, 1, 2, 0, 2, 3}) _parts->Indexes.push_back(first + corner);
  }
}

GlyphAtlasLabels::~GlyphAtlasLabels() = default;

void GlyphAtlasLabels::DrawFrame(int frame, int labels) {
  constexpr SDL_Color White{255, 255, 255, 255};
  int quads = 0;
  for (int label = 0; label < std::min(labels, Labels::Count); label++) {
    Labels::Buffer buffer;
    auto [x, y] = Labels::PlaceOf(label);
    for (const char character : Labels::TextOf(label, frame, buffer)) {
      const AtlasGlyph& glyph = _parts->Glyphs[character];
      const float left = glyph.X / AtlasWidth;
      const float right = (glyph.X + glyph.Width) / AtlasWidth;
      const float bottom = glyph.Height / AtlasHeight;
      SDL_Vertex* corners = &_parts->Vertices[quads++ * 4];
      corners[0] = {{x, y}, White, {left, 0}};
      corners[1] = {{x + glyph.Width, y}, White, {right, 0}};
      corners[2] = {{x + glyph.Width, y + glyph.Height}, White, {right, bottom}};
      corners[3] = {{x, y + glyph.Height}, White, {left, bottom}};
      x += glyph.Advance;
    }
  }
  SDL_Renderer* renderer = _parts->Renderer.get();
  SDL_RenderClear(renderer);
  SDL_RenderGeometry(renderer, _parts->Atlas, _parts->Vertices.data(), quads * 4, _parts->Indexes.data(),
                     quads * 6);
  // Drawing is only queued until here; the flush hands it to the driver, so that FinishFrame waits
  // for this frame's work.
  SDL_RenderFlush(renderer);
  GraphicsContext::FinishFrame();
  SDL_RenderPresent(renderer);
}

}  // namespace Bench
