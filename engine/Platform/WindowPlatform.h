#pragma once

#include <chrono>
#include <string>

#include "engine/Platform/DesktopDevice.h"
#include "engine/Platform/Display.h"
#include "engine/Platform/Platform.h"

namespace Engine {

struct SdlEventReader;

// A window on the desktop, its player and the machine's real clocks.
class WindowPlatform final : public Platform {
 public:
  WindowPlatform(const std::string& title, PixelSize size);

  Device& device() override { return _device; }

  PixelSize ScreenSize() const override { return _display.Size(); }
  float ScreenDensity() const override;
  // A frame whose textures are not there yet shows none.
  int PicturesShown() const { return _picturesShown; }
  // In real time, after the wait for it.
  double FrameStart() const { return _frameStart; }

  double RealTime() const override;
  UtcTime UtcNow() const override;
  std::chrono::seconds LocalOffset() const override;

  void SetKeyboardWanted(bool isWanted) override;

  bool BeginFrame() override;
  void Present(const DrawList& list) override;
  Picture Capture(const DrawList& list) override;

 private:
  using Clock = std::chrono::steady_clock;

  void WaitForFrame();
  SdlEventReader MakeReader();

  Display _display;
  DesktopDevice _device;
  std::chrono::nanoseconds _start;
  Clock::time_point _frameDue = Clock::now();
  int _picturesShown = 0;
  double _frameStart = 0;
};

}  // namespace Engine
