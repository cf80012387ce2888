#pragma once

#include <cstdint>

#include "engine/Drawing/DrawScope.h"

namespace Engine {

// Skips its branch while its rectangle lies well outside the rectangle masks above it. The order of drawing
// stays as it is, so coming into sight costs nothing.
class MaskCulling final : public DrawScope {
 public:
  void Enabled() override;
  void Apply(DrawState& state) const override;

 private:
  std::int64_t _firstFrame = 0;
};

}  // namespace Engine
