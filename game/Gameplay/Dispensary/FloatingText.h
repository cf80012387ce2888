#pragma once

#include <string_view>

#include "engine/Clips/Curve.h"
#include "engine/Math/Color.h"
#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// A word from the scene's pool that drifts away from a point of the floor and fades.
class FloatingText final : public BaseComponent {
 public:
  // The position is in the world, and the size in tenths of a unit. None without a scene. What still drifts
  // away from there is not said twice.
  static Engine::Ref<FloatingText> Show(std::string_view message, Engine::Vector2 position, float size = 450,
                                        float delay = 0, const Engine::Sprite* icon = nullptr,
                                        std::string_view sortGroup = "UI [Floating Text]");

  void Step() override;
  void Fields(Engine::FieldList& f);

  float Duration = 1;
  Engine::Color TextColor;

 private:
  void Paint(float share);

  Engine::Ref<Engine::Label> _label;
  Engine::Ref<Engine::SpriteRenderer> _icon;
  Engine::Vector2 _place;
  Engine::Vector2 _direction{0, 1};
  // Over the share of the duration: units a second, and how far it has faded.
  Engine::Curve _moveCurve;
  Engine::Curve _colorCurve;
  // Negative during the delay.
  float _elapsed = 0;
};

}  // namespace Tovra
