#pragma once

#include <cstdint>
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
  // The real time at which it reads.
  double Now = 0;

  void Read(const SDL_Event& event) const;
  void ReadOrientation(int sdlOrientation) const;

 private:
  void ReadMouse(const SDL_Event& event) const;
  void ReadFinger(const SDL_TouchFingerEvent& event) const;
  void ReadWindow(const SDL_WindowEvent& event) const;
  Vector2 FromPoints(int x, int y) const;
  double TimeOf(std::uint32_t timestamp) const;
};

}  // namespace Engine
