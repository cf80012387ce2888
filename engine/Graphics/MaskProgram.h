#pragma once

#include "engine/Graphics/ImageMask.h"
#include "engine/Graphics/ShaderProgram.h"

namespace Engine {

// A program for sprites or glyphs whose pixels then pass through an image mask.
class MaskProgram {
 public:
  explicit MaskProgram(ShaderProgram (*make)(const ShaderProgram::Addition&));

  void Use(const Rect& view, const MaskShape& mask) const;

 private:
  ShaderProgram _program;
  int _toShares = _program.Uniform("maskToShares");
  int _columns = _program.Uniform("maskColumns");
  int _rows = _program.Uniform("maskRows");
  int _visible = _program.Uniform("maskVisible");
  int _coordinates = _program.Uniform("maskCoordinates");
  int _solidAndInverted = _program.Uniform("maskSolidAndInverted");
};

}  // namespace Engine
