#pragma once

#include <vector>

#include "engine/Core/Event.h"
#include "engine/Drawing/Drawable.h"

namespace Tovra {

// Sweets that fall out of a pinata, lie for a moment and fly into the jar, one after another. They cost no
// memory, however many there are.
class SweetShower final : public Engine::Drawable {
 public:
  // In its object's plane.
  struct Fall {
    int Count = 0;
    Engine::Vector2 From;
    // Half the width of where they come from, and of the ground that they strew, whose height is given.
    float Width = 50;
    float Spread = 0;
    float Ground = 0;
    // How high they are thrown at first.
    float Leap = 0;
    // Until the first one falls, and from that to the last.
    float Delay = 0;
    float Seconds = 0;
    Engine::Vector2 Jar;
  };

  void Drop(const Fall& fall);
  int Count() const { return static_cast<int>(_sweets.size()); }
  void Clear() { _sweets.clear(); }

  void Created() override { _sweets.reserve(Limit); }
  void Step() override;
  void Disabled() override { Clear(); }
  void Draw(Engine::DrawList& list) override;
  void Fields(Engine::FieldList& f);

  // For each that has reached the jar.
  Engine::Event<> OnCollected;

 private:
  static constexpr std::size_t Limit = 160;

  struct Sweet {
    Engine::Vector2 From;
    Engine::Vector2 Rest;
    Engine::Vector2 Jar;
    float Leap = 0;
    // Below zero until it falls.
    float Age = 0;
    float Scale = 1;
    float Angle = 0;
    float Spin = 0;
    const Engine::Sprite* Picture = nullptr;
  };

  static Engine::Vector2 PositionOf(const Sweet& sweet);

  std::vector<const Engine::Sprite*> _pictures;
  std::vector<Sweet> _sweets;
};

}  // namespace Tovra
