/*
 * Captures SDL's current window and context as a pair, since making a context current takes both.
 */
#include "bench/rivals/GraphicsContext.h"

#include <GLES2/gl2.h>
#include <SDL.h>

namespace Bench {

GraphicsContext::GraphicsContext()
    : _window(SDL_GL_GetCurrentWindow()), _context(SDL_GL_GetCurrentContext()) {}

void GraphicsContext::FinishFrame() { glFinish(); }

void GraphicsContext::MakeCurrent() const { SDL_GL_MakeCurrent(_window, _context); }

}  // namespace Bench
