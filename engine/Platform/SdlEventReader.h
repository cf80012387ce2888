#pragma once

#include "engine/Math/Pixels.h"
#include "engine/Math/Vector2.h"

union SDL_Event;
struct SDL_TouchFingerEvent;
struct SDL_WindowEvent;

namespace Engine {

class EventQueue;

// Puts SDL's events into an event queue, in the engine's own terms.
struct SdlEventReader {
  EventQueue& Events;
  // The window twice: the mouse is reported in points, of which a dense screen has fewer than pixels.
  PixelSize Points;
  PixelSize Pixels;
  int ScreenIndex = 0;
  // When SDL began to count the milliseconds that its events carry, in the platform's real time.
  double FirstTick = 0;

  void Read(const SDL_Event& event) const;
  void ReadOrientation(int sdlOrientation) const;

 private:
  void ReadMouse(const SDL_Event& event) const;
  void ReadFinger(const SDL_TouchFingerEvent& event) const;
  void ReadWindow(const SDL_WindowEvent& event) const;
  Vector2 FromPoints(int x, int y) const;
  double TimeOf(unsigned milliseconds) const { return FirstTick + milliseconds / 1000.0; }
};

}  // namespace Engine
