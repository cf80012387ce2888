/*
 * Throws the caller's words, joined with SDL's latest error, as a std::runtime_error.
 */
#pragma once

#include <SDL_error.h>

#include <stdexcept>
#include <string>

namespace Engine {

[[noreturn]] inline void ThrowSdlFailure(const std::string& what) {
  throw std::runtime_error(what + ": " + SDL_GetError());
}

}  // namespace Engine
