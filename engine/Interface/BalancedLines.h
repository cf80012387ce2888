#pragma once

#include "engine/Scene/Component.h"

namespace Engine {

// Narrows the wrapping label beside it for as long as that takes no further line, so that no word stands
// alone on the last one. It looks once at each text.
class BalancedLines final : public Component {
 public:
  void Started() override;

 private:
  void Balance();

  // Of the layout.
  float _extraWidth = 0;
};

}  // namespace Engine
