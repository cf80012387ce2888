/*
 * Plays a particle effect at a plant and hands its object back to the pool above it when the
 * effect is over. Step takes any moment without playing for the end, so Play has to come before
 * the first step.
 */
#include "game/Gameplay/GrowRoom/UpgradeParticle.h"

#include "engine/Effects/ParticleSystem.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/GrowRoom/PlantComponent.h"
#include "game/Util/PoolManager.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<UpgradeParticle> RegisteredUpgradeParticle;

void UpgradeParticle::Play(const PlantComponent& plant) {
  transform().SetWorldPosition(plant.transform().WorldPosition() + PlantOffset);
  Particle->Play();
}

void UpgradeParticle::Step() {
  if (Particle->IsPlaying()) return;
  if (const Ref<PoolManager> pool = FindAbove<PoolManager>(Object())) pool->Put(Object());
}

void UpgradeParticle::Fields(FieldList& f) {
  f("particle", Particle);
  f("plantOffset", PlantOffset);
}

}  // namespace Tovra
