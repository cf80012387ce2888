#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Fills the image of its object gently, and costs no memory. What has just come into view is full at once.
class GlidingFill final : public BaseComponent {
 public:
  void Show(float share);
  void ShowAtOnce(float share);

  void Enabled() override { ShowAtOnce(_share); }
  void Step() override;

 private:
  float _share = 0;
};

}  // namespace Tovra
