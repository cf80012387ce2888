#pragma once

#include "engine/Drawing/Canvas.h"

namespace Engine {

// A canvas whose rectangle is what the player sees of the world.
class ScreenCanvas final : public Canvas {
 public:
  // After all that may move the camera.
  static constexpr int StepOrder = 10000;

  void Enabled() override { Fit(); }
  void LateStep() override { Fit(); }

 private:
  void Fit();
};

}  // namespace Engine
