/*
 * Uploads a draw list's quads to one vertex buffer and draws its batches in order. An index
 * buffer, filled once, splits each quad into two triangles. Draw gives the view to the plain
 * programs, then for each batch lets Prepare switch program, blending and texture where needed and
 * DrawQuads issue the calls. The constructor binds both buffers, and drawing relies on their
 * staying bound.
 */
#include "engine/Graphics/Renderer.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstddef>
#include <utility>

#include "engine/Graphics/Picture.h"
#include "engine/Graphics/Texture.h"

namespace Engine {
namespace {

// Indexes have 16 bits, so the vertices are addressed in runs of this many quads.
constexpr std::size_t QuadsPerRun = 65536 / 4;
constexpr std::array<std::uint16_t, 6> QuadCorners{0, 1, 2, 0, 2, 3};

// With a buffer bound, OpenGL takes the pointer for an offset into it.
const void* BufferOffset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

void PointAtRun(std::size_t run) {
  const auto point = [run](ShaderProgram::Attribute attribute, int count, GLenum type, std::size_t offset) {
    glEnableVertexAttribArray(attribute);
    // Whole numbers are scaled to the range 0 to 1: a byte of 255 arrives as 1.
    glVertexAttribPointer(attribute, count, type, type != GL_FLOAT, sizeof(Vertex),
                          BufferOffset(run * QuadsPerRun * sizeof(Quad) + offset));
  };
  point(ShaderProgram::Position, 2, GL_FLOAT, offsetof(Vertex, Position));
  point(ShaderProgram::Coordinates, 2, GL_UNSIGNED_SHORT, offsetof(Vertex, U));
  point(ShaderProgram::Tint, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, paint.Tint));
  point(ShaderProgram::Effects, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, paint.Greyscale));
}

void DrawQuads(std::size_t first, std::size_t count) {
  while (count > 0) {
    const std::size_t withinRun = first % QuadsPerRun;
    // Stops at the end of a run, beyond which 16 bits cannot count: 1000 quads from quad 16000 are
    // drawn as 384, then 616.
    const std::size_t drawn = std::min(count, QuadsPerRun - withinRun);
    if (withinRun == 0) PointAtRun(first / QuadsPerRun);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(drawn * QuadCorners.size()), GL_UNSIGNED_SHORT,
                   BufferOffset(withinRun * sizeof QuadCorners));
    first += drawn;
    count -= drawn;
  }
}

}  // namespace

Renderer::Renderer() {
  std::vector<std::uint16_t> indexes;
  indexes.reserve(QuadsPerRun * QuadCorners.size());
  for (std::size_t quad = 0; quad < QuadsPerRun; quad++) {
    // The last quad ends at 16383 * 4 + 3 = 65535, the largest index that fits.
    for (const std::uint16_t corner : QuadCorners) indexes.push_back(quad * 4 + corner);
  }
  glGenBuffers(1, &_indexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::span(indexes).size_bytes(), indexes.data(), GL_STATIC_DRAW);
  glGenBuffers(1, &_vertexBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
  // Colours come multiplied by their opacity already, so they are added in full; one without
  // opacity only adds light.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glClearColor(0, 0, 0, 1);
}

Renderer::~Renderer() {
  glDeleteBuffers(1, &_vertexBuffer);
  glDeleteBuffers(1, &_indexBuffer);
}

Picture Renderer::ReadPixels(PixelSize screen) const {
  Picture picture(screen);
  glReadPixels(0, 0, screen.Width, screen.Height, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
  // OpenGL returns the lowest row first, a picture starts with the top one.
  picture.FlipVertically();
  return picture;
}

void Renderer::Draw(const DrawList& list, PixelSize screen) {
  glViewport(0, 0, screen.Width, screen.Height);
  glClear(GL_COLOR_BUFFER_BIT);
  glBufferData(GL_ARRAY_BUFFER, list.PaddedQuads().size_bytes(), list.PaddedQuads().data(), GL_STREAM_DRAW);
  // Uniforms stay with their program, so an unchanged view need not be sent again.
  if (_view != list.View()) {
    _view = list.View();
    _sprites.SetView(_view);
    _glyphs.SetView(_view);
  }
  const Batch* before = nullptr;
  for (const Batch& batch : list.Batches()) {
    if (batch.material.texture->IsLeftOut()) continue;
    // Only batches that are drawn become the one before. The first of a frame has none and sets
    // everything.
    Prepare(list, batch, std::exchange(before, &batch));
    DrawQuads(batch.FirstQuad, batch.QuadCount);
  }
}

void Renderer::Prepare(const DrawList& list, const Batch& batch, const Batch* before) const {
  const auto& [texture, shading] = batch.material;
  const bool isGlyphs = shading == Shading::Glyphs;
  // A mask is sent anew for each batch, even when its program is current.
  if (batch.Mask) {
    (isGlyphs ? _maskedGlyphs : _maskedSprites).Use(list.View(), list.Masks()[*batch.Mask]);
  } else if (!before || before->Mask || isGlyphs != (before->material.shading == Shading::Glyphs)) {
    (isGlyphs ? _glyphs : _sprites).Use();
  }
  const bool isOpaque = shading == Shading::Opaque;
  if (!before || isOpaque != (before->material.shading == Shading::Opaque))
    (isOpaque ? glDisable : glEnable)(GL_BLEND);
  if (!before || texture != before->material.texture) texture->Bind();
}

}  // namespace Engine
