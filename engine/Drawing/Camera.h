#pragma once

#include "engine/Scene/Component.h"

namespace Engine {

// The screen shows the world around it, upright and ReferenceHeight units high. View does the conversions.
class Camera final : public Component {
 public:
  // The running one that was enabled last, or none.
  static Ref<Camera> Main();

  void Enabled() override;
  void Disabled() override;
};

}  // namespace Engine
