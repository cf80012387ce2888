#include "engine/Graphics/PictureTexture.h"

#include <GLES2/gl2.h>

namespace Engine {

void PictureTexture::Upload() {
  Picture picture = _load();
  // Otherwise filtering would mix the colour of transparent pixels into every edge.
  for (ColorBytes& pixel : picture.Pixels()) {
    for (std::uint8_t* channel : {&pixel.R, &pixel.G, &pixel.B}) *channel = (*channel * pixel.A + 127) / 255;
  }
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, picture.Size().Width, picture.Size().Height, 0, GL_RGBA,
               GL_UNSIGNED_BYTE, picture.Pixels().data());
}

}  // namespace Engine
