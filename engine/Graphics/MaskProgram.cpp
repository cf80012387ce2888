/*
 * Draws sprites or glyphs through an image mask by adding a step to both of their shaders. The
 * vertex part turns a position into a share of the mask's area; the fragment part leads that share
 * through the slices to a pixel of the mask's page, whose alpha scales the colour. The constructor
 * ties the mask's sampler to texture unit 1, and Use loads one mask before its batch is drawn.
 */
#include "engine/Graphics/MaskProgram.h"

#include <GLES2/gl2.h>

#include <algorithm>

#include "engine/Graphics/Texture.h"

namespace Engine {
namespace {

constexpr const char* VertexSource = R"(
  uniform mat3 maskToShares;
  varying vec2 maskShare;
  void main() {
    plainMain();
    maskShare = (maskToShares * vec3(position, 1.0)).xy;
  })";

// For each of an axis's three slices: where it starts, how fast it is crossed, and its share of the sprite.
constexpr const char* FragmentSource = R"(
  #ifdef GL_FRAGMENT_PRECISION_HIGH
  precision highp float;
  #endif
  uniform sampler2D maskPage;
  uniform mat3 maskColumns, maskRows;
  uniform vec4 maskVisible, maskCoordinates;
  uniform vec2 maskSolidAndInverted;
  varying vec2 maskShare;
  float unslice(float share, mat3 slices) {
    return dot(clamp((share - slices[0]) * slices[1], 0.0, 1.0), slices[2]);
  }
  void main() {
    plainMain();
    vec2 inSprite = vec2(unslice(maskShare.x, maskColumns), unslice(maskShare.y, maskRows));
    vec2 inStored = clamp((inSprite - maskVisible.xy) / maskVisible.zw, 0.0, 1.0);
    float cover = texture2D(maskPage, mix(maskCoordinates.xy, maskCoordinates.zw, inStored)).a;
    vec2 inside = step(abs(maskShare - 0.5), vec2(0.5));
    cover = max(cover, maskSolidAndInverted.x) * inside.x * inside.y;
    gl_FragColor *= abs(maskSolidAndInverted.y - cover);
  })";

// Keeps the division finite for a slice without width.
constexpr float ThinnestSlice = 1e-4f;

// Packs three columns: starts, inverse widths and sprite shares. With area cuts 0, 0.1, 0.9, 1 and
// sprite cuts 0, 0.4, 0.6, 1, the share 0.05 lies halfway through the first slice and gives 0.2.
void SetSlices(int uniform, const Slices::Cuts& area, const Slices::Cuts& sprite) {
  float values[9];
  for (int slice = 0; slice < 3; slice++) {
    values[slice] = area[slice];
    values[3 + slice] = 1 / std::max(area[slice + 1] - area[slice], ThinnestSlice);
    values[6 + slice] = sprite[slice + 1] - sprite[slice];
  }
  glUniformMatrix3fv(uniform, 1, GL_FALSE, values);
}

}  // namespace

MaskProgram::MaskProgram(ShaderProgram (*make)(const ShaderProgram::Addition&))
    : _program(make({VertexSource, FragmentSource})) {
  _program.Use();
  glUniform1i(_program.Uniform("maskPage"), 1);
}

void MaskProgram::Use(const Rect& view, const MaskShape& mask) const {
  // This also makes the program current, which the uniforms below need.
  _program.SetView(view);
  const auto& [right, up, origin] = mask.ViewToShares;
  const float toShares[] = {right.X, right.Y, 0, up.X, up.Y, 0, origin.X, origin.Y, 1};
  glUniformMatrix3fv(_toShares, 1, GL_FALSE, toShares);
  SetSlices(_columns, mask.AreaSlices.Columns, mask.SpriteSlices.Columns);
  SetSlices(_rows, mask.AreaSlices.Rows, mask.SpriteSlices.Rows);
  glUniform4f(_visible, mask.Visible.Min.X, mask.Visible.Min.Y, mask.Visible.Width(), mask.Visible.Height());
  const auto& [from, to] = mask.Coordinates;
  glUniform4f(_coordinates, from.X, from.Y, to.X, to.Y);
  // Without a page the cover is 1 all over the area, whatever the sampler reads.
  glUniform2f(_solidAndInverted, mask.Page == nullptr, mask.Inverted);
  if (!mask.Page) return;
  glActiveTexture(GL_TEXTURE1);
  mask.Page->Bind();
  // The batch's own texture is bound to unit 0 afterwards.
  glActiveTexture(GL_TEXTURE0);
}

}  // namespace Engine
