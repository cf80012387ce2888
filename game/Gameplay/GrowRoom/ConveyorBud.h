#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Tovra {

class AmountLabel;

// A bud that leaps onto a short belt and rides to its end. The belt moves it.
class ConveyorBud final : public Engine::Component {
 public:
  static constexpr float FlightSeconds = 0.5f;

  // The points are in its parent's plane.
  struct Route {
    Engine::Vector2 Start;
    Engine::Vector2 Landing;
    Engine::Vector2 End;
  };

  bool HasLanded() const { return _flown >= FlightSeconds; }
  const Engine::Sprite* BudSprite() const;

  void Launch(const Engine::Sprite* sprite, float scale, const Route& route);
  // True when it has arrived.
  bool BudMove(float seconds, float beltSpeed);
  // Puts it where it has got to, which only a bud in view needs.
  void Show();
  void Hide();

  void Fields(Engine::FieldList& f);

  double ProductionValue = 0;
  bool IsBudFromTap = false;

 private:
  Engine::Ref<Engine::SpriteRenderer> _budImage;
  Engine::Ref<AmountLabel> _valueLabel;
  bool _tumbles = true;

  Route _route;
  Engine::Vector2 _onBelt;
  float _flown = 0;
  float _angle = 0;
};

}  // namespace Tovra
