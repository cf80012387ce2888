#include "bench/rivals/GraphicsContext.h"

#include <SDL.h>

namespace Bench {

GraphicsContext::GraphicsContext()
    : _window(SDL_GL_GetCurrentWindow()), _context(SDL_GL_GetCurrentContext()) {}

void GraphicsContext::MakeCurrent() const { SDL_GL_MakeCurrent(_window, _context); }

}  // namespace Bench
