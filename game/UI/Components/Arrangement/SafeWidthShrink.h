#pragma once

#include "game/UI/Components/Arrangement/ScreenShapes.h"

namespace Tovra {

// Shrinks its object, which stands in the middle of the screen's width, until that has room for it. Its
// height on the screen stays, unlike with a SafeAreaShrink.
class SafeWidthShrink final : public ScreenShapeFollower {
 public:
  void Refresh() override;
};

}  // namespace Tovra
