#pragma once

#include "game/Core/Singleton.h"

namespace Tovra {

// Frees the large pictures that nothing shows, on request and when the system runs short of memory.
class MemoryManager final : public Singleton<MemoryManager> {
 public:
  void UnloadUnusedTextures();

  void Started() override;
};

}  // namespace Tovra
