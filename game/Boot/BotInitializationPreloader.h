#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Lets a studio's automatic player begin once the floor stands and has been drawn a few times. The boot does
// not run it by itself.
class BotInitializationPreloader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.3f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
