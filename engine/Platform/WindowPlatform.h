#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "engine/Platform/DesktopDevice.h"
#include "engine/Platform/Display.h"
#include "engine/Platform/FocusWatch.h"
#include "engine/Platform/Platform.h"

union SDL_Event;

namespace Engine {

struct SdlEventReader;

// A window on the desktop, its player and the machine's real clocks.
class WindowPlatform final : public Platform {
 public:
  // Once it has been left alone, if it may rest.
  static constexpr int FramesPerSecondUntouched = 30;

  WindowPlatform(const std::string& title, std::optional<PixelSize> size);

  Device& device() override { return _device; }

  PixelSize ScreenSize() const override { return _display.Size(); }
  float ScreenDensity() const override;
  // The player's keys go to this window.
  bool HasFocus() const { return _display.HasFocus(); }
  // Its size and position are those from before it was maximised or filled the screen.
  const WindowPlace& Place() const { return _place; }
  void SetPlace(const WindowPlace& place);
  void ComeForward() { _display.ComeForward(); }
  // From now on it shows fewer pictures to those who look elsewhere or have not touched it for long.
  void RestWhenLeftAlone() { _mayRest = true; }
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
  std::chrono::nanoseconds Rest();
  void NotePlace();
  void Read(const SDL_Event& event);
  SdlEventReader MakeReader();

  Display _display;
  DesktopDevice _device;
  std::chrono::nanoseconds _start;
  Clock::time_point _frameDue = Clock::now();
  WindowPlace _place;
  FocusWatch _focus;
  bool _mayRest = false;
  double _lastTouch = 0;
  int _picturesShown = 0;
  double _frameStart = 0;
};

}  // namespace Engine
