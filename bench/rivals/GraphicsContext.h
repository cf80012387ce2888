#pragma once

struct SDL_Window;

namespace Bench {

// Remembers the graphics context that is current, to come back to it after a rival has used its own, and
// when it ends.
class GraphicsContext {
 public:
  GraphicsContext();
  GraphicsContext(const GraphicsContext&) = delete;
  GraphicsContext& operator=(const GraphicsContext&) = delete;
  ~GraphicsContext() { MakeCurrent(); }

  // Waits for the driver of the current context. No swap does that without a screen, so the buffers of all
  // frames would pile up.
  static void FinishFrame();

  void MakeCurrent() const;

 private:
  SDL_Window* _window;
  void* _context;
};

}  // namespace Bench
