#pragma once

#include "engine/Core/Event.h"
#include "engine/Core/Sole.h"
#include "engine/Math/Rect.h"
#include "engine/Platform/ScreenOrientation.h"

namespace Engine {

// Looks at the screen once a frame, so that nothing else has to.
class ScreenWatch : public Sole<ScreenWatch> {
 public:
  void Look();

  // Raised at the start of a frame in which the size, the safe area or the orientation is another.
  Event<> OnChanged;

 private:
  struct Shape {
    Vector2 Pixels;
    Rect SafeArea;
    ScreenOrientation Orientation;

    friend bool operator==(const Shape&, const Shape&) = default;
  };

  static Shape ShapeNow();

  Shape _shape = ShapeNow();
};

}  // namespace Engine
