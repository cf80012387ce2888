#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Waits for the check of the configuration, and for the balance file of an event that the player stands in.
class GameConfigPreloader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.125f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
