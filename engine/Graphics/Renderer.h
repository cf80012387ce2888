#pragma once

#include "engine/Forward.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/MaskProgram.h"
#include "engine/Graphics/ShaderProgram.h"

namespace Engine {

// Turns a draw list into pixels with OpenGL ES 2. It needs a current context for as long as it lives.
class Renderer {
 public:
  Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;
  ~Renderer();

  Picture ReadPixels(PixelSize screen) const;

  void Draw(const DrawList& list, PixelSize screen);

 private:
  // What it has in common with the batch before it is left as it is.
  void Prepare(const DrawList& list, const Batch& batch, const Batch* before) const;

  ShaderProgram _sprites = ShaderProgram::ForSprites();
  ShaderProgram _glyphs = ShaderProgram::ForGlyphs();
  MaskProgram _maskedSprites{ShaderProgram::ForSprites};
  MaskProgram _maskedGlyphs{ShaderProgram::ForGlyphs};
  // The one that both plain programs have been given.
  Rect _view;
  unsigned _vertexBuffer = 0;
  unsigned _indexBuffer = 0;
};

}  // namespace Engine
