#pragma once

#include "game/Core/Singleton.h"

namespace Tovra {

// Frees the assets that nothing uses, on request and when the system runs short of memory.
class MemoryManager final : public Singleton<MemoryManager> {
 public:
  void UnloadUnusedTextures();

  void Started() override;
};

}  // namespace Tovra
