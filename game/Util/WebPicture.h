#pragma once

#include <memory>
#include <string>

#include "engine/Graphics/PictureTexture.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Routines/Routine.h"

namespace Tovra {

// A PNG file of the web. Those who send it are strangers, so its size is bounded, packed and unpacked.
class WebPicture {
 public:
  static constexpr std::size_t MostBytes = 4 << 20;
  static constexpr int LongestSide = 2048;

  struct Result {
    // Missing when it cannot be had, for that reason.
    std::shared_ptr<const WebPicture> Picture;
    std::string Reason;
  };

  static Engine::Routine<Result> Fetch(std::string address);

  WebPicture(std::string file, Engine::PixelSize size);

  const Engine::Sprite& sprite() const { return _sprite; }

 private:
  Engine::PictureTexture _page;
  Engine::Sprite _sprite;
};

}  // namespace Tovra
