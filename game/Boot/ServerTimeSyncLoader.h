#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Sets the trusted clock, which pays for the time away, and notes when the game was installed.
class ServerTimeSyncLoader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.125f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
