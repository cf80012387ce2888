#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Fetches the art of the map. The game can do without, so no failure here stops the boot.
class InstantMapAssetsPreloader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.15f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
