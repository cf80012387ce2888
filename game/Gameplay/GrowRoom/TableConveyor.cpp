/*
 * Carries buds in a leap onto a short belt and along it up to this object's origin. Add launches a
 * bud from the pool, Step moves those under way by the seconds that _pace hands out, and Arrive
 * announces the end before the bud is hidden and put back. The value rides on the bud itself, so a
 * listener has to read it during OnArrived.
 */
#include "game/Gameplay/GrowRoom/TableConveyor.h"

#include <algorithm>
#include <cmath>

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Money.h"
#include "game/Gameplay/GrowRoom/ConveyorAnimator.h"
#include "game/Gameplay/GrowRoom/ConveyorBud.h"
#include "game/Skins/MachineSkins.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TableConveyor> RegisteredTableConveyor;

namespace {

// A bud falls this far below the point from which it leaps.
constexpr float Fall = 60;

}  // namespace

void TableConveyor::ShowBelt(bool isShown) { _belt->Object().SetActive(isShown); }

void TableConveyor::SetSpeed(float speed) { _speed = speed; }

void TableConveyor::ApplySkin(const TableConveyorSkinSO& skin) {
  if (skin.TableConveyorBase) _belt->SetSprite(skin.TableConveyorBase);
  if (skin.TableConveyorLine) _animator->ConveyorLine->SetSprite(skin.TableConveyorLine);
}

void TableConveyor::Prepare(int workers, double cycleSeconds) {
  if (!(_speed > 0 && cycleSeconds > 0)) return;
  // With a journey of 2.5 seconds and a cycle of 1, each worker has up to 3 buds under way, so 3
  // workers need 3 * 3 + 1 = 10.
  const double journey = ConveyorBud::FlightSeconds + _length / _speed;
  const double count = std::clamp<double>(workers * std::ceil(journey / cycleSeconds) + 1, 0, MostBuds);
  _buds.GrowTo(static_cast<std::size_t>(count), *_budPreset, *_budRoot);
}

void TableConveyor::Add(const Sprite* sprite, double value, Vector2 from, float scale, bool isFromTap) {
  // At the limit only the value is kept: the newest bud goes on with its own sprite, start and tap
  // mark.
  if (std::ssize(Buds()) == MostBuds) {
    _newest->ProductionValue = Money::Sum(_newest->ProductionValue, value);
    return;
  }
  const Vector2 start = transform().ToLocal(from);
  // On a belt of length 200, a start at -100 lands at -160, and one at -180 lands at -200 instead
  // of -240.
  const float landing = _belt->Object().IsActive() ? std::clamp(start.Y - Fall, -_length, 0.0f) : 0;
  _newest = _buds.Take(*_budPreset, *_budRoot);
  _newest->ProductionValue = value;
  _newest->IsBudFromTap = isFromTap;
  _newest->Launch(sprite, scale, {.Start = start, .Landing = {0, landing}, .End = {}});
}

void TableConveyor::Settle() {
  _buds.PutBackIf([this](ConveyorBud& bud) {
    Arrive(bud);
    return true;
  });
}

void TableConveyor::Step() {
  const bool isInView = _culling->IsInView();
  const float seconds = _pace.Take(isInView);
  if (seconds == 0) return;
  _animator->Speed = _speed;
  _animator->SetEnabled(isInView);
  _buds.PutBackIf([&](ConveyorBud& bud) {
    // Read before the move, so that OnLanded is raised only in the step of the landing. A bud that
    // arrives in that same step raises OnArrived alone.
    const bool hadLanded = bud.HasLanded();
    if (bud.BudMove(seconds, _speed)) {
      Arrive(bud);
      return true;
    }
    if (isInView) bud.Show();
    if (!hadLanded && bud.HasLanded()) OnLanded.Raise(bud);
    return false;
  });
}

void TableConveyor::Fields(FieldList& f) {
  f("budPreset", _budPreset);
  f("budRoot", _budRoot);
  f("belt", _belt);
  f("animator", _animator);
  f("culling", _culling);
  f("length", _length);
  f("speed", _speed);
}

void TableConveyor::Arrive(ConveyorBud& bud) {
  OnArrived.Raise(bud);
  bud.Hide();
}

}  // namespace Tovra
