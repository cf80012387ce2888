#pragma once

#include "game/UI/Components/Arrangement/ScreenShapes.h"

namespace Tovra {

// Shrinks its object towards the middle of the screen, on which its parent must stand, until no notch covers
// it. The object's own scale is left to clips.
class SafeAreaShrink final : public ScreenShapeFollower {
 public:
  void Refresh() override;
};

}  // namespace Tovra
