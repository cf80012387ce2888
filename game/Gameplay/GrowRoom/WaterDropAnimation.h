#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class PoolManager;

// A drop of water that falls and splashes each time that it is shown. It comes from a pool and returns by
// itself.
class WaterDropAnimation final : public BaseComponent {
 public:
  // For the clip's end.
  void OnAnimationFinished();

  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> DropImageTransform;
  Engine::Ref<Engine::SceneObject> SplashParticle;
  Engine::Ref<Engine::ClipPlayer> Animation;

 private:
  Engine::Ref<PoolManager> _poolManager;
  bool _hasAnimationFinished = false;
};

}  // namespace Tovra
