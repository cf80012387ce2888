/*
 * Compares the screen's present shape with the one last seen, and raises one event however many
 * parts differ.
 */
#include "engine/Drawing/ScreenWatch.h"

#include "engine/Core/Guarded.h"
#include "engine/Platform/Platform.h"

namespace Engine {

void ScreenWatch::Look() {
  const Shape shape = ShapeNow();
  // The new shape is stored before the event goes out, so a handler that fails does not have it
  // raised again next frame.
  if (std::exchange(_shape, shape) != shape) Guarded("a change of the screen", [this] { OnChanged.Raise(); });
}

ScreenWatch::Shape ScreenWatch::ShapeNow() {
  const Platform& platform = Platform::Current();
  const PixelSize size = platform.ScreenSize();
  return {{static_cast<float>(size.Width), static_cast<float>(size.Height)},
          platform.SafeArea(),
          platform.Orientation()};
}

}  // namespace Engine
