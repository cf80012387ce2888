#pragma once

#include "engine/Drawing/Drawable.h"

namespace Tovra {

// A sprite around its pivot that can flash white.
class PinataPicture final : public Engine::Drawable {
 public:
  void SetSprite(const Engine::Sprite* sprite) { _sprite = sprite; }

  void Draw(Engine::DrawList& list) override;

  bool IsWhite = false;

 private:
  const Engine::Sprite* _sprite = nullptr;
};

}  // namespace Tovra
