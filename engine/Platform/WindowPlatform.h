#pragma once

#include <chrono>
#include <string>

#include "engine/Platform/Display.h"
#include "engine/Platform/Platform.h"

namespace Engine {

// A window on the desktop and the machine's real clock.
class WindowPlatform final : public Platform {
 public:
  WindowPlatform(const std::string& title, PixelSize size) : _display(Display::Kind::Window, title, size) {}

  PixelSize ScreenSize() const override { return _display.Size(); }
  double RealTime() const override;

  bool BeginFrame() override;
  void Present(const DrawList& list) override;
  Picture Capture(const DrawList& list) override;

 private:
  using Clock = std::chrono::steady_clock;

  void WaitForFrame();

  Display _display;
  Clock::time_point _start = Clock::now();
  Clock::time_point _frameDue = _start;
};

}  // namespace Engine
