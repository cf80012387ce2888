/*
 * Gathers input in _next and publishes it as _frame in BeginFrame(), so that what is read stays
 * the same for a whole frame.
 */
#include "engine/Platform/EventQueue.h"

#include <utility>

namespace Engine {

void EventQueue::TurnWheel(Vector2 notches, Vector2 position) {
  _next.wheel = {_next.wheel.Movement + notches, position};
}

void EventQueue::TurnScreen(ScreenOrientation orientation) {
  if (orientation != ScreenOrientation::Unknown) _next.Orientation = orientation;
}

void EventQueue::Pause() {
  _fingers.CancelHeld();
  // Only a change is noted, so a second Pause() in a row adds no event.
  if (!std::exchange(_isPaused, true)) _next.AppEvents.push_back(AppEvent::Paused);
}

void EventQueue::Resume() {
  if (std::exchange(_isPaused, false)) _next.AppEvents.push_back(AppEvent::Resumed);
}

void EventQueue::Quit() { _wantsToQuit = true; }

bool EventQueue::BeginFrame() {
  if (_hasQuit) return false;
  // A screen that turns and turns back between two frames raises no event.
  if (_next.Orientation != _frame.Orientation) _next.AppEvents.push_back(AppEvent::OrientationChanged);
  if (_wantsToQuit) {
    _fingers.CancelHeld();
    _next.AppEvents.push_back(AppEvent::Quitting);
    _hasQuit = true;
  }
  _fingers.BeginFrame();
  _frame = _next;
  // The wheel's position and the orientation stay, as they hold until something changes them.
  _next.wheel.Movement = {};
  _next.AppEvents.clear();
  _next.Typed.clear();
  return true;
}

}  // namespace Engine
