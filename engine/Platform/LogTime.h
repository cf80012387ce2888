#pragma once

#include "engine/Core/Timestamp.h"

namespace Engine {

// The machine's own time, for dating log lines from any thread. No rule of a game may depend on it.
inline Timestamp LogTime() {
  return std::chrono::floor<Timestamp::duration>(std::chrono::system_clock::now());
}

}  // namespace Engine
