#pragma once

#include <vector>

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Tovra {

struct TrackedStrainValues;

// A heap of buds in a basket, tray or crate. Its children are the pictures, in the order in which they show.
class TableBasket final : public Engine::Component {
 public:
  float Fill() const { return _fill; }
  // From 0 to 1. The least fill shows one bud.
  void SetFill(float fill);
  void SetBudSprite(const Engine::Sprite* bud);
  // Every other bud takes that look, or all of them while the heap is empty.
  void MixIn(const Engine::Sprite* bud);
  // The buds take the looks of what has gone in, by its shares, and each is turned by chance.
  void Mix(const TrackedStrainValues& load);
  void SetBudScale(float factor);
  void Refresh();

  void Created() override { Refresh(); }
  void Fields(Engine::FieldList& f);

 private:
  struct Picture {
    Engine::Ref<Engine::SpriteRenderer> Renderer;
    Engine::Vector2 Scale;
    const Engine::Sprite* Bud = nullptr;
  };

  std::vector<Picture>& Pictures();

  std::vector<Picture> _pictures;
  float _fill = 0;
};

}  // namespace Tovra
