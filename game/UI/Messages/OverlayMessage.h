#pragma once

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// One message over the screen. It pops up, stays a while, shrinks away and destroys itself.
class OverlayMessage final : public BaseComponent {
 public:
  void Enabled() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<UILabel> Message;

 private:
  void Pose();

  Engine::Ref<Engine::FadeGroup> _fade;
  // Where it lies while a screen is open.
  Engine::Vector2 _overScreens;
  float _age = 0;
};

}  // namespace Tovra
