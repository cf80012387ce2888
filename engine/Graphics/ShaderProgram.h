#pragma once

#include "engine/Math/Rect.h"

namespace Engine {

// The vertex shader that all quads share, linked with one fragment shader.
class ShaderProgram {
 public:
  enum Attribute : unsigned { Position, Coordinates, Tint, Effects };

  // Further source for both shaders. Each has a main function, which calls the usual one as plainMain.
  struct Addition {
    const char* Vertex;
    const char* Fragment;
  };

  static ShaderProgram ForSprites(const Addition& addition = {});
  static ShaderProgram ForGlyphs(const Addition& addition = {});

  ShaderProgram(const ShaderProgram&) = delete;
  ShaderProgram& operator=(const ShaderProgram&) = delete;
  ~ShaderProgram();

  int Uniform(const char* name) const;

  void Use() const;
  void SetView(const Rect& view) const;

 private:
  ShaderProgram(const char* fragmentSource, const Addition& addition);

  unsigned _name = 0;
  int _viewUniform = -1;
};

}  // namespace Engine
