#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Lets the boot go on only with a saved game and a connection.
class RemotePlayerDataPreloader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.25f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
