#pragma once

#include "engine/Drawing/DrawScope.h"

namespace Engine {

// Lets its branch be seen and touched only within the upright bounds of its rectangle.
class RectMask final : public DrawScope {
 public:
  void Apply(DrawState& state) const override;
};

}  // namespace Engine
