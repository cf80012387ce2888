#pragma once

#include "engine/Forward.h"
#include "engine/Math/Pixels.h"

namespace Engine {

inline constexpr int FramesPerSecond = 60;

// The engine's only door to the machine's screen and clock.
class Platform {
 public:
  virtual ~Platform() = default;

  virtual PixelSize ScreenSize() const = 0;
  // Seconds since the platform was made.
  virtual double RealTime() const = 0;

  // Waits until the next frame is due. False once the player has quit.
  virtual bool BeginFrame() = 0;
  virtual void Present(const DrawList& list) = 0;
  // What the screen would show for the list.
  virtual Picture Capture(const DrawList& list) = 0;
};

}  // namespace Engine
