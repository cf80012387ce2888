/*
 * Readers look at the frame that has begun, while writers fill the next one. Touches are the
 * exception: the TouchTracker keeps them itself, and the same BeginFrame() moves it on.
 */
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Input/TouchTracker.h"
#include "engine/Input/Wheel.h"
#include "engine/Platform/AppEvent.h"
#include "engine/Platform/ScreenOrientation.h"

namespace Engine {

// Collects what the player and the system do, and hands it out when the next frame begins.
class EventQueue {
 public:
  std::span<const Touch> Touches() const { return _fingers.Touches(); }
  const Wheel& wheel() const { return _frame.wheel; }
  std::span<const AppEvent> AppEvents() const { return _frame.AppEvents; }
  // The view points into _frame, so it must not be kept beyond the next BeginFrame().
  std::string_view Typed() const { return _frame.Typed; }
  ScreenOrientation Orientation() const { return _frame.Orientation; }

  TouchTracker& Fingers() { return _fingers; }
  // Movements between two frames add up, while the last position wins.
  void TurnWheel(Vector2 notches, Vector2 position);
  void Type(std::string_view text) { _next.Typed += text; }
  void PressBack() { _next.AppEvents.push_back(AppEvent::BackPressed); }
  void WarnOfLowMemory() { _next.AppEvents.push_back(AppEvent::LowMemory); }
  void TurnScreen(ScreenOrientation orientation);
  void Pause();
  void Resume();
  // The next BeginFrame() still returns true and carries Quitting; the one after it returns false.
  void Quit();

  // False once a frame has carried Quitting.
  bool BeginFrame();

 private:
  struct Frame {
    Wheel wheel;
    std::vector<AppEvent> AppEvents;
    std::string Typed;
    // Both frames start out alike, so a first turn to LandscapeLeft raises no OrientationChanged.
    ScreenOrientation Orientation = ScreenOrientation::LandscapeLeft;
  };

  TouchTracker _fingers;
  Frame _frame;
  Frame _next;
  bool _isPaused = false;
  bool _wantsToQuit = false;
  bool _hasQuit = false;
};

}  // namespace Engine
