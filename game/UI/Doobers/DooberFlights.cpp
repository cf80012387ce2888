/*
 * Runs icons from a queued start to their landing, and tells what amount is still on its way.
 * Start and Carry only queue flights with a negative age. Advance ages them, and the step in which
 * an age reaches zero sets the icon out, aims it and moves it. Landing and the end of a flight are
 * separate moments: the amount, the sound and the pulse belong to the landing, while the icon is
 * given up at the end.
 */
#include "game/UI/Doobers/DooberFlights.h"

#include <numbers>

#include "engine/Drawing/View.h"
#include "engine/Interface/Image.h"
#include "engine/Math/Movement.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/UI/Doobers/DooberButton.h"
#include "game/Util/PoolManager.h"

using namespace Engine;

namespace Tovra {
namespace {

constexpr float LongestReleaseInterval = 0.1f;
constexpr float SpreadSeconds = 0.3f;
// Where an icon drifts that has nothing to fly to.
constexpr Vector2 AimlessDrift{0, 220};
constexpr float PulseScale = 1.2f;
constexpr float PulseRiseSeconds = 0.1f;
constexpr float PulseFallSeconds = 0.4f;

// Turns a world point into an offset from the middle of the view. The test is on the squared
// distance, so a point within 0.00001 of the origin counts as the middle.
Vector2 InView(Vector2 point) {
  const bool standsForTheMiddle = point.X * point.X + point.Y * point.Y < 1e-10f;
  return standsForTheMiddle ? Vector2{} : point - View::Center();
}

bool Shows(const Ref<SceneObject>& object) { return object && object->IsActiveInTree(); }

}  // namespace

void RadialDooberSettings::Fields(FieldList& f) {
  f("objectCount", ObjectCount);
  f("moveAnimCurve", MoveAnimCurve);
  f("scaleAnimCurve", ScaleAnimCurve);
  f("emitRadius", EmitRadius);
  f("emitDuration", EmitDuration);
  f("spinSpeed", SpinSpeed);
  f("targetHitTime", TargetHitTime);
}

void DooberSettings::Fields(FieldList& f) {
  f("poolManager", poolManager, FieldOption::MayBeAbsent);
  f("sprite", sprite);
  f("targetTransform", TargetTransform, FieldOption::MayBeAbsent);
  f("hitSound", HitSound);
  f("startScale", StartScale);
  f("endScale", EndScale);
  f("isRadial", IsRadial);
  f("radialSettings", RadialSettings);
}

// Both arguments are kept by reference, so they must outlive this object, and later changes to
// them reach flights that are already queued.
DooberFlights::DooberFlights(const RadialDooberSettings& defaults, const float& speed)
    : _defaults(defaults), _speed(speed) {
  _flights.reserve(256);
  _pulses.reserve(16);
}

double DooberFlights::Amount(DooberKind kind) const {
  double amount = 0;
  for (const Flight& flight : _flights) {
    if (flight.Drop.Kind == kind && !flight.HasLanded) amount += flight.Drop.Total;
  }
  return amount;
}

void DooberFlights::Start(const DooberDrop& drop) {
  const DooberSettings& settings = *drop.Settings;
  // The drop's own count wins, then that of its settings, then the default. A straight flight is
  // one icon whatever the count says.
  int count = drop.Count > 0 ? drop.Count : settings.RadialSettings.ObjectCount;
  if (count <= 0) count = _defaults.ObjectCount;
  count = settings.IsRadial ? std::clamp(count, 1, LargestBurst) : 1;

  Flight flight{.Drop = drop};
  if (!drop.sprite) flight.Drop.sprite = settings.sprite;
  if (!drop.Target) flight.Drop.Target = settings.TargetTransform;
  if (drop.Sound.empty()) flight.Drop.Sound = settings.HitSound;
  const double total = std::isfinite(drop.Total) ? std::max(drop.Total, 0.0) : 0;
  // With 4 icons and an emit duration of 1 second the gap would be 0.25, so it is cut to 0.1 and
  // the icons start at ages 0, -0.1, -0.2 and -0.3.
  const float interval =
      std::min(NumberOf(flight, &RadialDooberSettings::EmitDuration) / count, LongestReleaseInterval);
  const float delay = drop.Delay > 0 ? drop.Delay : 0;
  double shared = 0;
  for (int index = 1; index <= count; index++) {
    // In whole units, since a balance shows no fractions.
    const double sharedNow = index == count ? total : std::floor(total / count * index);
    // Each icon brings the growth of the rounded running sum, so nothing is lost: 10 over 3 icons
    // has the sums 3, 6 and 10, and thus the shares 3, 3 and 4.
    flight.Drop.Total = sharedNow - std::exchange(shared, sharedNow);
    flight.Age = -delay - interval * (index - 1);
    _flights.push_back(flight);
  }
}

void DooberFlights::Carry(SceneObject& object, const DooberDrop& drop) {
  _flights.push_back(
      {.Drop = drop, .Age = -drop.Delay, .Icon = object, .Start = InView(drop.From), .IsCarried = true});
}

void DooberFlights::Advance(float seconds) {
  std::erase_if(_flights, [&](Flight& flight) {
    const bool isOver = !Fly(flight, seconds);
    // The icon has to be given up before the erasure, which drops the flight's hold on it.
    if (isOver) End(flight);
    return isOver;
  });
  AdvancePulses(seconds);
}

void DooberFlights::ReleaseAmounts() {
  for (Flight& flight : _flights) flight.Drop.Total = 0;
}

void DooberFlights::EndAll() {
  // Flights ended here don't land, so they play no sound and start no pulse.
  for (Flight& flight : _flights) End(flight);
  _flights.clear();
  // A whole pulse length takes every running pulse to its end, whatever its age, so none leaves
  // its target enlarged.
  AdvancePulses(PulseRiseSeconds + PulseFallSeconds);
}

bool DooberFlights::SetOut(Flight& flight) {
  const DooberSettings& settings = *flight.Drop.Settings;
  flight.HasSetOut = true;
  if (!flight.IsCarried) {
    flight.Icon = settings.poolManager ? settings.poolManager->Pull() : nullptr;
    // Without a pool or a free icon the flight ends at once, and its amount is no longer held
    // back.
    if (!flight.Icon) return false;
    if (const Ref<Image> image = FindOn<Image>(*flight.Icon)) image->SetSprite(flight.Drop.sprite);
    flight.Start = InView(flight.Drop.From);
  }
  // Aim overwrites this only when it finds a target, so the drift has to be set first.
  flight.Goal = flight.Start + AimlessDrift;
  Aim(flight);
  const auto button = flight.Drop.Target ? FindAbove<DooberButton>(*flight.Drop.Target) : nullptr;
  if (button) button->ShowForDoober();
  if (!settings.IsRadial) {
    // The duration is fixed here: 300 units at a speed of 600 take 0.5 seconds, even if the goal
    // moves later. Without a speed it is one second, which avoids a division by zero.
    flight.Length = _speed > 0 ? (flight.Goal - flight.Start).Length() / _speed : 1;
    return true;
  }

  const float radius =
      flight.Drop.Radius > 0 ? flight.Drop.Radius : NumberOf(flight, &RadialDooberSettings::EmitRadius);
  const float angle = _random.Range(0.0f, 2 * std::numbers::pi_v<float>);
  // The root spreads the icons evenly over the disc. A plain random share would crowd them at the
  // middle; here 0.25 gives half the radius, which encloses a quarter of the area.
  const float distance = radius * std::sqrt(_random.Range(0.0f, 1.0f));
  flight.Spread = flight.Start + Vector2{std::cos(angle), std::sin(angle)} * distance;
  flight.Length = CurveOf(flight, &RadialDooberSettings::MoveAnimCurve).Length();
  flight.Spin = NumberOf(flight, &RadialDooberSettings::SpinSpeed) * (_random.Range(0, 2) == 0 ? 1 : -1);
  return true;
}

bool DooberFlights::Fly(Flight& flight, float seconds) {
  // What a step has beyond the wait counts as flight: -0.02 plus 0.03 starts the icon at age 0.01.
  flight.Age += seconds;
  if (flight.Age < 0) {
    if (flight.Icon) flight.Icon->transform().SetWorldPosition(View::Center() + flight.Start);
    return true;
  }
  if (!flight.HasSetOut && !SetOut(flight)) return false;
  if (!flight.Icon) return false;

  const DooberSettings& settings = *flight.Drop.Settings;
  Aim(flight);
  const float hitTime =
      settings.IsRadial ? NumberOf(flight, &RadialDooberSettings::TargetHitTime) : flight.Length;
  // Landing is tested before the end, so a long step that passes both still plays the sound and
  // starts the pulse.
  if (flight.Age >= hitTime && !flight.HasLanded) Land(flight);
  // This also catches a straight flight of length zero, before its age is divided by that length.
  if (flight.Age >= flight.Length) return false;

  Vector2 place;
  float scale = flight.Drop.Scale;
  if (settings.IsRadial) {
    const float way = CurveOf(flight, &RadialDooberSettings::MoveAnimCurve).Evaluate(flight.Age);
    // Two blends overlap: the icon bursts out to its spread point while the curve draws it to the
    // goal. At 0.15 seconds the burst has covered 0.875 of its way; once the curve reaches 1, only
    // the goal counts.
    place = Between(flight.Start, flight.Spread, Eased(Ease::OutCubic, flight.Age / SpreadSeconds));
    place = Between(place, flight.Goal, std::clamp(way, 0.0f, 1.0f));
    scale *=
        settings.StartScale * CurveOf(flight, &RadialDooberSettings::ScaleAnimCurve).Evaluate(flight.Age);
  } else {
    const float way = Eased(Ease::InOutSine, flight.Age / flight.Length);
    place = Between(flight.Start, flight.Goal, way);
    scale *= std::lerp(settings.StartScale, settings.EndScale, way);
  }
  Transform& icon = flight.Icon->transform();
  icon.SetWorldPosition(View::Center() + place);
  icon.SetScale({scale, scale});
  icon.SetRotation(flight.Spin * flight.Age);
  return true;
}

// Runs in each step of the flight, so a moving target is followed. A replacement is stored in the
// drop and kept for as long as it shows, even if a better one appears. With no target at all, the
// last goal stays.
void DooberFlights::Aim(Flight& flight) {
  Ref<SceneObject>& target = flight.Drop.Target;
  if (!Shows(target)) target = DooberTarget::Find(flight.Drop.Kind);
  if (!target) target = DooberTarget::Find(DooberKind::Store);
  if (target) flight.Goal = target->transform().WorldPosition() - View::Center();
}

void DooberFlights::Land(Flight& flight) {
  flight.HasLanded = true;
  if (!flight.Drop.Sound.empty()) SoundManager::Play(flight.Drop.Sound);
  const Ref<SceneObject> target = flight.Drop.Target;
  if (!target) return;
  // A burst hits one target many times, so each target has one pulse. A rising one is left alone;
  // a falling one rises again from its present size, about 1.06 at 0.3 seconds, so that nothing
  // jumps.
  const auto running = std::ranges::find(_pulses, target, &Pulse::Target);
  if (running == _pulses.end()) {
    _pulses.push_back({target});
  } else if (running->Age > PulseRiseSeconds) {
    *running = {target, 0, target->transform().Squeeze()};
  }
}

// A waiting icon stays active without a sprite: switching it would have the whole scene sorted anew.
void DooberFlights::End(Flight& flight) {
  // A flight that ends while still waiting for a pooled icon has nothing to give back.
  if (!flight.Icon) return;
  if (flight.IsCarried) return flight.Icon->Destroy();
  if (const Ref<Image> image = FindOn<Image>(*flight.Icon)) image->SetSprite(nullptr);
  if (const Ref<PoolManager>& pool = flight.Drop.Settings->poolManager) pool->Put(flight.Icon);
}

// A pulse lies over the target's own scale, which layouts and tweens keep for themselves.
void DooberFlights::AdvancePulses(float seconds) {
  std::erase_if(_pulses, [seconds](Pulse& pulse) {
    if (!pulse.Target) return true;
    pulse.Age += seconds;
    // Negative during the rise. The size reaches 1.2 at 0.1 seconds and is back at 1 at 0.5, which
    // is written before the pulse is erased.
    const float fall = (pulse.Age - PulseRiseSeconds) / PulseFallSeconds;
    pulse.Target->transform().SetSqueeze(
        fall < 0 ? std::lerp(pulse.From, PulseScale, Eased(Ease::OutSine, pulse.Age / PulseRiseSeconds))
                 : std::lerp(PulseScale, 1.0f, Eased(Ease::OutSine, fall)));
    return fall >= 1;
  });
}

float DooberFlights::NumberOf(const Flight& flight, float RadialDooberSettings::*number) const {
  // Negative values also yield to the default, so settings can't turn a number off with zero.
  const float own = flight.Drop.Settings->RadialSettings.*number;
  return own > 0 ? own : _defaults.*number;
}

const Curve& DooberFlights::CurveOf(const Flight& flight, Curve RadialDooberSettings::*curve) const {
  const Curve& own = flight.Drop.Settings->RadialSettings.*curve;
  return own.Keys().empty() ? _defaults.*curve : own;
}

}  // namespace Tovra
