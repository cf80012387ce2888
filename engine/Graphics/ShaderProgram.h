#pragma once

#include "engine/Math/Rect.h"

namespace Engine {

// The vertex shader that all quads share, linked with one fragment shader.
class ShaderProgram {
 public:
  enum Attribute : unsigned { Position, Coordinates, Tint, Effects };

  static ShaderProgram ForSprites();
  static ShaderProgram ForGlyphs();

  ShaderProgram(const ShaderProgram&) = delete;
  ShaderProgram& operator=(const ShaderProgram&) = delete;
  ~ShaderProgram();

  void Use() const;
  void SetView(const Rect& view) const;

 private:
  explicit ShaderProgram(const char* fragmentSource);

  unsigned _name = 0;
  int _viewUniform = -1;
};

}  // namespace Engine
