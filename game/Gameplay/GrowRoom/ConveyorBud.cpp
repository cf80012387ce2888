/*
 * Carries a bud through a timed leap and then along a belt. Launch sets the route, BudMove
 * advances the time or the place on the belt, and Show turns both into a position. As moving and
 * showing are apart, a bud out of view still arrives on time.
 */
#include "game/Gameplay/GrowRoom/ConveyorBud.h"

#include "engine/Core/Random.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Math/Movement.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GrowRoom/AmountLabel.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<ConveyorBud> RegisteredConveyorBud;

namespace {

constexpr float LeapHeight = 70;

}  // namespace

const Sprite* ConveyorBud::BudSprite() const { return _budImage->sprite(); }

void ConveyorBud::Launch(const Sprite* sprite, float scale, const Route& route) {
  _route = route;
  _onBelt = route.Landing;
  _flown = 0;
  _angle = _tumbles ? Random::Range(180.0f, 540.0f) : 0;
  _budImage->SetSprite(sprite);
  _budImage->transform().SetScale({scale, scale});
  transform().SetPosition(route.Start);
}

bool ConveyorBud::BudMove(float seconds, float beltSpeed) {
  if (!HasLanded()) {
    _flown += seconds;
    return false;
  }
  // A negative speed counts as 0, or the bud would back away from the end and not arrive.
  _onBelt = MoveTowards(_onBelt, _route.End, std::max(beltSpeed, 0.0f) * seconds);
  return _onBelt == _route.End;
}

void ConveyorBud::Show() {
  const float flown = std::min(_flown / FlightSeconds, 1.0f);
  // A parabola that is 0 at both ends and highest halfway: 4 * 70 * 0.5 * 0.5 = 70.
  const Vector2 lift{0, 4 * LeapHeight * flown * (1 - flown)};
  // During the leap _onBelt is still the landing point. Afterwards flown stays 1, so the sum comes
  // to _onBelt itself.
  transform().SetPosition(_route.Start + (_onBelt - _route.Start) * flown + lift);
  _budImage->transform().SetRotation(-_angle * flown);
  // A crew's buds often fly together, and their labels would lie on each other.
  if (HasLanded() || IsBudFromTap) _valueLabel->Show(ProductionValue);
}

void ConveyorBud::Hide() {
  ProductionValue = 0;
  _budImage->SetSprite(nullptr);
  _valueLabel->Show(0);
}

void ConveyorBud::Fields(FieldList& f) {
  f("budImage", _budImage);
  f("valueLabel", _valueLabel);
  f("tumbles", _tumbles);
}

}  // namespace Tovra
