/*
 * Holds SDL's current window and context without owning them; both must outlive it.
 */
#include "bench/rivals/KeptContext.h"

#include <SDL.h>

namespace Bench {

KeptContext::KeptContext() : _window(SDL_GL_GetCurrentWindow()), _context(SDL_GL_GetCurrentContext()) {}

void KeptContext::MakeCurrent() const { SDL_GL_MakeCurrent(_window, _context); }

}  // namespace Bench
