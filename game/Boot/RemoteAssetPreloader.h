#pragma once

#include "game/Boot/RoutineLoader.h"

namespace Tovra {

// Chooses the quality of the art and loads the skin of the player's location.
class RemoteAssetPreloader final : public RoutineLoader {
 public:
  float Weight() const override { return 0.75f; }

 private:
  Engine::Routine<> Load() override;
};

}  // namespace Tovra
