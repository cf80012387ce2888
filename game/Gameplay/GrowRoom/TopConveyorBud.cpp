/*
 * Rides a crate along the top belt, tips it into the bin and credits its contents to the location.
 * Add fills it, Move advances it and returns true once the tumble is over, and Remove pays out,
 * empties it and parks it. The total in _value runs beside the amounts by strain, so whatever
 * changes one must change the other.
 */
#include "game/Gameplay/GrowRoom/TopConveyorBud.h"

#include <algorithm>

#include "engine/Drawing/ViewCulling.h"
#include "engine/Math/Movement.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"
#include "game/Core/Money.h"
#include "game/Gameplay/GrowRoom/AmountLabel.h"
#include "game/Gameplay/GrowRoom/BinDelivery.h"
#include "game/Gameplay/GrowRoom/TableBasket.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TopConveyorBud> RegisteredTopConveyorBud;

namespace {

constexpr float TumbleSeconds = 0.45f;
constexpr float TumbleDegrees = 130;
constexpr float JoltSeconds = 0.2f;
constexpr float JoltStrength = 0.2f;
constexpr std::size_t UsualMostStrains = 48;
// Where its culling keeps it from being drawn.
constexpr Vector2 Parked{0, -10000};

}  // namespace

float TopConveyorBud::XOnBelt(float beltSpeed) const {
  // The belt runs towards lower x: at 300, with a speed of 50 and 2 seconds owed, the crate counts
  // as being at 200.
  return transform().Position().X - beltSpeed * _pace.Owed();
}

// Contents and value are not reset here; Remove has to have emptied the crate before it is used
// again.
void TopConveyorBud::Initialize(const Ptr<GrowLocationState>& location, float x) {
  _location = location;
  _size = 1;
  _tumbled = 0;
  transform().SetPosition({x, 0});
}

void TopConveyorBud::Add(const Sprite* bud, double value, bool isSuper) {
  _contents.AddStrainValue(bud, value);
  _value = Money::Sum(_value, value);
  // An ordinary bud that follows does not shrink the crate; only Initialize does.
  if (isSuper) _size = SuperSize;
  _joltLeft = JoltSeconds;
  _heap->MixIn(bud);
  _heap->SetFill(1);
}

bool TopConveyorBud::Move(float beltSpeed, const Route& route) {
  const float seconds = _pace.Take(_culling->IsInView());
  if (seconds == 0) return false;
  const Vector2 end{route.EndX, 0};
  transform().SetPosition(MoveTowards(transform().Position(), end, std::max(beltSpeed, 0.0f) * seconds));
  // _tumbled is the share of the tumble that is done, and its first rise above 0 marks the end of
  // the belt.
  if (transform().Position() == end) _tumbled += seconds / TumbleSeconds;
  _joltLeft = std::max(_joltLeft - seconds, 0.0f);
  if (_tumbled >= 1) return true;
  if (_culling->IsInView() || _joltLeft > 0) Show(route);
  return false;
}

void TopConveyorBud::Remove() {
  for (auto& [bud, value] : _contents.Stats) BinDelivery::Credit(*_location, bud, std::exchange(value, 0));
  _contents.Clear();
  _value = 0;
  _heap->SetFill(0);
  _valueLabel->Show(0);
  transform().SetPosition(Parked);
}

void TopConveyorBud::Created() {
  _contents.Stats.reserve(UsualMostStrains);
  transform().SetPosition(Parked);
}

void TopConveyorBud::Fields(FieldList& f) {
  f("culling", _culling);
  f("crate", _crate);
  f("heap", _heap);
  f("valueLabel", _valueLabel);
}

void TopConveyorBud::Show(const Route& route) {
  const float squash = JoltStrength * _joltLeft / JoltSeconds;
  // The crate moves sideways evenly but falls ever faster. At half the tumble it is 0.5 of the way
  // across, 0.25 of the way down, turned by 65 degrees and still at 0.9375 of its size.
  const float fall = _tumbled * _tumbled;
  Transform& crate = _crate->transform();
  crate.SetPosition((route.Bin - Vector2{route.EndX, 0}) * Vector2{_tumbled, fall});
  crate.SetRotation(TumbleDegrees * _tumbled);
  crate.SetScale(Vector2{1 + squash, 1 - squash} * (_size * (1 - fall * fall)));
  if (_culling->IsInView()) _valueLabel->Show(HasReachedEndOfConveyor() ? 0 : _value);
}

}  // namespace Tovra
