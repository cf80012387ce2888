#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Stands for the saved game on the progress bar. That is read before the first loader runs, so this one has
// nothing to wait for.
class LocalGameStateLoader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.125f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
