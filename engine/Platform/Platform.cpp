#include "engine/Platform/Platform.h"

#include <algorithm>

namespace Engine {

Rect Platform::SafeArea() const {
  const PixelSize size = ScreenSize();
  const Rect screen{{}, {static_cast<float>(size.Width), static_cast<float>(size.Height)}};
  const Rect safe = screen.Inset(_safeAreaInsets).Intersection(screen);
  // A window can be made smaller than its insets, and layouts need some room to fit into.
  return safe.IsEmpty() ? screen : safe;
}

bool Platform::HasEvent(AppEvent event) const { return std::ranges::count(AppEvents(), event) > 0; }

}  // namespace Engine
