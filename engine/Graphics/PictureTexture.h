#pragma once

#include <functional>

#include "engine/Graphics/Picture.h"
#include "engine/Graphics/Texture.h"

namespace Engine {

// A texture in colour. It asks for its picture when first drawn and keeps no copy of it.
class PictureTexture final : public Texture {
 public:
  PictureTexture(PixelSize size, std::function<Picture()> load) : Texture(size), _load(std::move(load)) {}

 private:
  void Upload() override;

  std::function<Picture()> _load;
};

}  // namespace Engine
