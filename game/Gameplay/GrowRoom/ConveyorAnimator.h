#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// Runs a belt by scrolling the one tiled sprite of its marks.
class ConveyorAnimator final : public Engine::Component {
 public:
  void AdvanceLines(float seconds);

  void Step() override;
  void Fields(Engine::FieldList& f);

  // Without one, the sprite of the same object.
  Engine::Ref<Engine::SpriteRenderer> ConveyorLine;
  // Of length 1, in the plane of the marks.
  Engine::Vector2 Direction{-1, 0};
  // In units a second.
  float Speed = 0;
};

}  // namespace Tovra
