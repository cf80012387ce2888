#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Opens the game scene behind the boot screen.
class GameSceneLoader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.25f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
