#include "engine/Platform/WindowPlatform.h"

#include <SDL.h>

#include <algorithm>
#include <thread>

#include "engine/Graphics/Picture.h"

namespace Engine {

double WindowPlatform::RealTime() const {
  return std::chrono::duration<double>(Clock::now() - _start).count();
}

bool WindowPlatform::BeginFrame() {
  WaitForFrame();
  for (SDL_Event event; SDL_PollEvent(&event);) {
    if (event.type == SDL_QUIT) return false;
  }
  return true;
}

void WindowPlatform::Present(const DrawList& list) {
  if (!_display.IsMinimized()) _display.Present(list);
}

Picture WindowPlatform::Capture(const DrawList& list) { return _display.Capture(list); }

// The screen's own beat is not enough: it may be faster than ours, and some drivers do not wait for it.
void WindowPlatform::WaitForFrame() {
  constexpr auto FrameTime = std::chrono::nanoseconds(std::chrono::seconds(1)) / FramesPerSecond;
  std::this_thread::sleep_until(_frameDue);
  _frameDue = std::max(_frameDue + FrameTime, Clock::now());
}

}  // namespace Engine
