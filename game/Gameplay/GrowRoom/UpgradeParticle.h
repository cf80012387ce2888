#pragma once

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ParticleSystem;
}

namespace Tovra {

class PlantComponent;

// The sparkle on a plant whose table was upgraded. It comes from the grow room's pool and returns by itself.
class UpgradeParticle final : public BaseComponent {
 public:
  // Goes to the plant first.
  void Play(const PlantComponent& plant);

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::ParticleSystem> Particle;
  Engine::Vector2 PlantOffset;
};

}  // namespace Tovra
