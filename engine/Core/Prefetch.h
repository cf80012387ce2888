#pragma once

#include <cstddef>

namespace Engine {

// How many places ahead a walk over scattered objects asks for their memory.
inline constexpr std::size_t PrefetchDistance = 4;

// Has the first bytes of an object on their way into the cache. It may be null.
inline void Prefetch(const void* object, std::size_t bytes) {
  constexpr std::size_t LineBytes = 64;
  for (std::size_t offset = 0; object && offset < bytes; offset += LineBytes) {
    __builtin_prefetch(static_cast<const char*>(object) + offset);
  }
}

}  // namespace Engine
