#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"
#include "game/Util/PoolQueue.h"

namespace Tovra {

// A pool of copies of one template, filled when it starts or is first used.
class PoolManager final : public Engine::Component {
 public:
  Engine::SceneObject& Container() const { return Object(); }
  const PoolQueue& PoolCollection() const { return _poolCollection; }

  // None when the pool is empty and may not be extended.
  Engine::Ref<Engine::SceneObject> Pull();
  void Put(Engine::Ref<Engine::SceneObject> copy);

  void Started() override { FillOnce(); }
  void Fields(Engine::FieldList& f);

  bool Verbose = false;
  bool ExtendPool = true;
  int PoolSize = 0;
  Engine::Ref<Engine::SceneObject> Preset;
  // Otherwise waiting copies stay active, parked at the off-screen position in the world.
  bool DeactivateWhenNotInUse = true;
  bool ResetParentOnDeactivate = true;
  Engine::Vector2 OffScreenPosition{-10000, -10000};

 private:
  void FillOnce();
  void Generate(int number);

  PoolQueue _poolCollection;
  bool _isFilled = false;
};

}  // namespace Tovra
