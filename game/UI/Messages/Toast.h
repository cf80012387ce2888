#pragma once

#include <string_view>

#include "engine/Math/Color.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// One card of the row of toasts. It fades in, stays a while, fades out and returns to its manager.
class Toast final : public BaseComponent {
 public:
  // Starts anew at the edge of the screen.
  void Create(std::string_view message, const Engine::Sprite* icon, Engine::Color iconColor = {});
  void SlideTo(float x);

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<UILabel> Message;
  Engine::Ref<Engine::Image> Icon;

 private:
  void Pose();

  Engine::Ref<Engine::FadeGroup> _fade;
  float _age = 0;
  float _slideAge = 0;
  float _fromX = 0;
  float _toX = 0;
};

}  // namespace Tovra
