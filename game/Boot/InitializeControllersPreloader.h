#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Tells every manager that the boot is complete.
class InitializeControllersPreloader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.2f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
