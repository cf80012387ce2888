#pragma once

#include <optional>

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Engine {
class Puppet;
}

namespace Tovra {

// A potted plant in the looks of its strain.
class PlantComponent final : public BaseComponent {
 public:
  void Refresh();
  void Shake(bool ignoreIfTweening = false);
  // After a short random wait, so that a row's plants do not move in step.
  void Sway();
  void StopSway();
  // It hangs above its place until the delay is over.
  void DropIn(float delay);

  void Started() override { Refresh(); }
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<StrainSetting> strainSetting;
  Engine::Vector2 DefaultScale{1, 1};

 private:
  void StepShake(float seconds);

  Engine::Ref<Engine::SpriteRenderer> _plant;
  Engine::Ref<Engine::SpriteRenderer> _pot;
  Engine::Ref<Engine::SpriteRenderer> _bud;
  Engine::Ref<Engine::ClipPlayer> _clips;
  Engine::Ref<Engine::Puppet> _puppet;
  float _shakeLeft = 0;
  std::optional<float> _dropWait;
  std::optional<float> _swayWait;
};

}  // namespace Tovra
