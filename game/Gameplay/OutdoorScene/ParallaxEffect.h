#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Makes a layer seem far away by letting it follow the camera a little.
class ParallaxEffect final : public Engine::Component {
 public:
  void Started() override;
  void LateStep() override;
  void Fields(Engine::FieldList& f);

  // At 0 it stands still in the world, at 1 on the screen.
  float parallaxSpeed = 0;

 private:
  float _startPosition = 0;
};

}  // namespace Tovra
