#pragma once

#include <vector>

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// A heap of buds in a basket, tray or crate. Its children are the pictures, in the order in which they show.
class TableBasket final : public Engine::Component {
 public:
  float Fill() const { return _fill; }
  // From 0 to 1. The least fill shows one bud.
  void SetFill(float fill);
  void SetBudSprite(const Engine::Sprite* bud);
  // Every other bud takes that look, or all of them while the heap is empty.
  void MixIn(const Engine::Sprite* bud);
  void SetBudScale(float factor);

  void Created() override { Refresh(); }

 private:
  struct Picture {
    Engine::Ref<Engine::SpriteRenderer> Renderer;
    Engine::Vector2 Scale;
    const Engine::Sprite* Bud = nullptr;
  };

  std::vector<Picture>& Pictures();
  void Refresh();

  std::vector<Picture> _pictures;
  float _fill = 0;
};

}  // namespace Tovra
