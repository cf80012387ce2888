#pragma once

struct SDL_Window;

namespace Bench {

// The graphics context that was current when this was made, to return to after a rival has drawn in its own.
class KeptContext {
 public:
  KeptContext();
  KeptContext(const KeptContext&) = delete;
  KeptContext& operator=(const KeptContext&) = delete;
  ~KeptContext() { MakeCurrent(); }

  void MakeCurrent() const;

 private:
  SDL_Window* _window;
  void* _context;
};

}  // namespace Bench
