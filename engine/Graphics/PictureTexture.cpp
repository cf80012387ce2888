/*
 * Fetches the picture on upload, multiplies it by its opacity, and drops it once OpenGL has its
 * copy.
 */
#include "engine/Graphics/PictureTexture.h"

#include <GLES2/gl2.h>

namespace Engine {

void PictureTexture::Upload() {
  Picture picture = _load();
  picture.Premultiply();
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, picture.Size().Width, picture.Size().Height, 0, GL_RGBA,
               GL_UNSIGNED_BYTE, picture.Pixels().data());
}

}  // namespace Engine
