#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Makes the label of its own object say how much a video's boost multiplies the profit of countries.
class VideoBoostFactor final : public Engine::Component {
 public:
  void Enabled() override;
};

}  // namespace Tovra
