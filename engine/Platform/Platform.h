#pragma once

#include <chrono>
#include <span>

#include "engine/Core/Sole.h"
#include "engine/Forward.h"
#include "engine/Math/Pixels.h"
#include "engine/Math/Rect.h"
#include "engine/Platform/EventQueue.h"

namespace Engine {

inline constexpr int FramesPerSecond = 60;

using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;

// The engine's only door to the machine: its screen, its clocks and what the player does.
class Platform : public Sole<Platform> {
 public:
  virtual ~Platform() = default;

  virtual Device& device() = 0;

  virtual PixelSize ScreenSize() const = 0;
  // What no notch or rounded corner covers, in pixels from the lower left corner.
  Rect SafeArea() const;
  void SetSafeAreaInsets(const Edges& pixels) { _safeAreaInsets = pixels; }
  // Pixels to the inch, always above zero.
  virtual float ScreenDensity() const = 0;
  ScreenOrientation Orientation() const { return _events.Orientation(); }

  // Seconds since the platform was made; they also pass while no frame is drawn or the machine sleeps.
  virtual double RealTime() const = 0;
  // False where time passes only as frames are asked for.
  virtual bool HasRealClock() const { return true; }
  // The machine's calendar, which its owner can set to anything.
  virtual UtcTime UtcNow() const = 0;
  // Local time minus UTC.
  virtual std::chrono::seconds LocalOffset() const = 0;

  int TargetFrameRate() const { return _targetFrameRate; }
  // Zero or less asks for the usual rate.
  void SetTargetFrameRate(int rate) { _targetFrameRate = rate > 0 ? rate : FramesPerSecond; }

  // These stay as they are from one BeginFrame to the next.
  std::span<const Touch> Touches() const { return _events.Touches(); }
  const Wheel& wheel() const { return _events.wheel(); }
  std::span<const AppEvent> AppEvents() const { return _events.AppEvents(); }
  bool HasEvent(AppEvent event) const;
  // In UTF-8, with the characters of EditingKeys among it.
  std::string_view Typed() const { return _events.Typed(); }
  // Brings up the screen's keyboard where there is one.
  virtual void SetKeyboardWanted(bool) {}

  // Makes the next frame the last.
  void RequestQuit() { _events.Quit(); }

  // Waits until the next frame is due and gathers its events. False after the frame that carried Quitting.
  virtual bool BeginFrame() = 0;
  virtual void Present(const DrawList& list) = 0;
  // What the screen would show for the list.
  virtual Picture Capture(const DrawList& list) = 0;

 protected:
  EventQueue& Events() { return _events; }

 private:
  EventQueue _events;
  Edges _safeAreaInsets;
  int _targetFrameRate = FramesPerSecond;
};

}  // namespace Engine
