#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

class Gait;
class Jolt;

// Makes the figure on its object look as its owner moves it. It may be told the same in every frame.
class WalkingFigure final : public Engine::Component {
 public:
  void Stand();
  // In units a second.
  void Walk(float speed, bool toTheLeft);
  void Face(bool left);
  void Bounce();

  void Created() override;
  // The animator begins anew then, standing.
  void Disabled() override { _speed = 0; }

 private:
  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Gait> _gait;
  Engine::Ref<Jolt> _jolt;
  float _speed = 0;
};

}  // namespace Tovra
