/*
 * Asks the graphics driver for its texture limits, but only with a current context, since GL calls
 * need one.
 */
#include "engine/Graphics/TextureSupport.h"

#include <GLES2/gl2.h>
#include <SDL.h>

namespace Engine {

int TextureSupport::LongestSide() {
  GLint side = 0;
  if (SDL_GL_GetCurrentContext()) glGetIntegerv(GL_MAX_TEXTURE_SIZE, &side);
  return side;
}

bool TextureSupport::HasAstc() {
  return SDL_GL_GetCurrentContext() && SDL_GL_ExtensionSupported("GL_KHR_texture_compression_astc_ldr");
}

}  // namespace Engine
