/*
 * Builds tweens for transforms, components and plain numbers. A property tween pairs a getter with
 * a setter, AccessTo binds the pair to one subject as Channels, and Tweens::Start takes ownership
 * of the finished Motion or Wobble and hands back a Tween that names it. Transform properties go
 * through MoveTransform, components through MoveComponent, and punches and shakes work out their
 * turning points first and meet in StartWobble. Where the object or component is missing, nothing
 * is started and the returned Tween is empty.
 */
#include "engine/Tweens/TweenKinds.h"

#include <numbers>

#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Tweens/Tweens.h"
#include "engine/Tweens/Wobble.h"

namespace Engine {
namespace {

// Bounds the list of turns for long or very lively wobbles: vibrato 10 over 600 seconds asks for
// 6000 swings and gets 1000, which then simply last longer.
constexpr float MostSwings = 1000;

// The subject needs no Ref: the tween ends with it.
template <class Subject, class Get, class Set>
Motion::Access AccessTo(Subject& subject, Get get, Set set) {
  using Value = std::invoke_result_t<Get, Subject&>;
  // The getter's return type is also what the Channels are turned back into before the setter gets
  // them, so both halves of a pair must speak of the same type.
  return {[&subject, get] { return Channels(std::invoke(get, subject)); },
          [&subject, set](const Channels& value) { std::invoke(set, subject, static_cast<Value>(value)); },
          std::source_location::current()};
}

template <class Get, class Set>
Tween MoveTransform(Tweened tweened, Get get, Set set, Channels to, float seconds) {
  SceneObject* object = tweened.Object;
  // A default Tween holds no running one, so it counts as ended from the start.
  if (!object) return {};
  return Tweens::Start(*object,
                       std::make_unique<Motion>(AccessTo(object->transform(), get, set), to, seconds));
}

// The tween belongs to the component's scene object, so choosing tweens by that object finds it as
// well.
template <class Kind, class Get, class Set>
Tween MoveComponent(Ref<Kind> component, Get get, Set set, Channels to, float seconds) {
  if (!component) return {};
  auto motion = std::make_unique<Motion>(AccessTo(*component, get, set), to, seconds);
  // The access refers to the component itself, which can go before its object does. Without this
  // tie the motion would go on writing to a component that is gone.
  motion->EndWith(*component);
  return Tweens::Start(component->Object(), std::move(motion));
}

// Picks the property that a wobble swings. The same kind goes to the Wobble, which compares kinds
// to find another one on the same property, so the two must agree. A kind without a branch of its
// own ends up moving the anchored position.
Motion::Access AccessTo(Transform& transform, Wobble::Kind kind) {
  if (kind == Wobble::Kind::Rotation)
    return AccessTo(transform, &Transform::Rotation, &Transform::SetRotation);
  if (kind == Wobble::Kind::Scale) return AccessTo(transform, &Transform::Scale, &Transform::SetScale);
  // The anchored position is what the transform keeps, so it alone comes back without rounding.
  return AccessTo(transform, &Transform::AnchoredPosition, &Transform::SetAnchoredPosition);
}

// The turn is asked for with its number and the share of the strength that is left by then.
template <class Turn>
Tween StartWobble(Tweened tweened, Wobble::Kind kind, float seconds, int vibrato, bool fadesOut, Turn turn) {
  SceneObject* object = tweened.Object;
  if (!object) return {};
  const float wanted = static_cast<float>(vibrato) * seconds;
  // Vibrato 10 over 0.5 seconds gives 5 swings. Anything up to 2, also zero or less, gives 2. The
  // limit is applied while the number is still a float, so a huge product never reaches the cast
  // to int.
  const int swings = wanted > 2 ? static_cast<int>(std::min(wanted, MostSwings)) : 2;
  std::vector<Channels> turns;
  // One turn fewer than swings, because the Wobble adds the last swing back to rest. With 5 swings
  // that fade, the four turns get the shares 1, 0.8, 0.6 and 0.4. The turns are asked for in
  // order, once each, and a shake relies on that.
  for (int i = 0; i < swings - 1; ++i) {
    turns.emplace_back(turn(i, fadesOut ? 1 - static_cast<float>(i) / static_cast<float>(swings) : 1));
  }
  return Tweens::Start(*object, std::make_unique<Wobble>(kind, AccessTo(object->transform(), kind),
                                                         std::move(turns), seconds, fadesOut));
}

Tween Punch(Tweened object, Wobble::Kind kind, Vector2 punch, float seconds, PunchStyle style) {
  // Even turns go out along the punch, odd ones to the other side, shortened by the elasticity. A
  // punch of 10 with elasticity 0.5 and 5 swings turns at 10, -4, 6 and -2. At elasticity 0 the
  // odd turns lie at rest.
  const float rebound = -std::clamp(style.Elasticity, 0.0f, 1.0f);
  return StartWobble(object, kind, seconds, style.Vibrato, true,
                     [&](int turn, float left) { return punch * (turn % 2 == 0 ? left : left * rebound); });
}

// The angle is carried from one turn to the next by reference, which works because StartWobble
// asks for all turns before it returns.
Tween Shake(Tweened object, Wobble::Kind kind, float strength, float seconds, ShakeStyle style) {
  RandomGenerator& random = Tweens::ShakeGenerator();
  // A rotation takes only X, so its first swing goes wholly to one side.
  float degrees = kind == Wobble::Kind::Rotation ? 180.0f * random.Range(0, 2) : random.Range(0.0f, 360.0f);
  return StartWobble(object, kind, seconds, style.Vibrato, style.FadesOut, [&](int, float left) {
    const float radians = degrees * std::numbers::pi_v<float> / 180;
    // Half a turn leads straight back, and the random part bends that: with randomness 90, a swing
    // at 0 degrees is followed by one between 90 and 270. The angle may grow past 360, as sine and
    // cosine repeat.
    degrees += 180 + random.Range(-style.Randomness, style.Randomness);
    return Vector2{std::cos(radians), std::sin(radians)} * (strength * left);
  });
}

}  // namespace

Tween TweenValue(const Mortal& owner, double from, double to, float seconds, std::function<void(double)> set,
                 std::source_location place) {
  // A fixed start is just a getter that gives the same number whenever it is read. The place is
  // passed on, so that it stays the caller's and does not become this line.
  const auto get = [from] { return from; };
  return TweenValue(owner, get, to, seconds, std::move(set), place);
}

Tween TweenValue(const Mortal& owner, std::function<double()> get, double to, float seconds,
                 std::function<void(double)> set, std::source_location place) {
  auto write = [set = std::move(set)](const Channels& value) { set(static_cast<double>(value)); };
  return Tweens::Start(
      owner, std::make_unique<Motion>(Motion::Access{std::move(get), std::move(write), place}, to, seconds));
}

Tween TweenPosition(Tweened object, Vector2 to, float seconds) {
  return MoveTransform(object, &Transform::Position, &Transform::SetPosition, to, seconds);
}

Tween TweenX(Tweened object, float to, float seconds) {
  const auto get = [](Transform& transform) { return transform.Position().X; };
  // Y is read anew at each write, so a TweenY on the same object can run alongside without either
  // undoing the other.
  const auto set = [](Transform& transform, float x) { transform.SetPosition({x, transform.Position().Y}); };
  return MoveTransform(object, get, set, to, seconds);
}

Tween TweenY(Tweened object, float to, float seconds) {
  const auto get = [](Transform& transform) { return transform.Position().Y; };
  // As in TweenX, the other coordinate is taken as it is at the moment of writing.
  const auto set = [](Transform& transform, float y) { transform.SetPosition({transform.Position().X, y}); };
  return MoveTransform(object, get, set, to, seconds);
}

Tween TweenAnchoredPosition(Tweened object, Vector2 to, float seconds) {
  return MoveTransform(object, &Transform::AnchoredPosition, &Transform::SetAnchoredPosition, to, seconds);
}

Tween TweenWorldPosition(Tweened object, Vector2 to, float seconds) {
  return MoveTransform(object, &Transform::WorldPosition, &Transform::SetWorldPosition, to, seconds);
}

Tween TweenScale(Tweened object, Vector2 to, float seconds) {
  return MoveTransform(object, &Transform::Scale, &Transform::SetScale, to, seconds);
}

Tween TweenScale(Tweened object, float to, float seconds) { return TweenScale(object, {to, to}, seconds); }

Tween TweenRotation(Tweened object, float degrees, float seconds) {
  return MoveTransform(object, &Transform::Rotation, &Transform::SetRotation, degrees, seconds);
}

Tween TweenSize(Tweened object, Vector2 to, float seconds) {
  return MoveTransform(object, &Transform::Size, &Transform::SetSize, to, seconds);
}

Tween TweenWidth(Tweened object, float to, float seconds) {
  const auto get = [](Transform& transform) { return transform.Size().X; };
  return MoveTransform(object, get, &Transform::SetWidth, to, seconds);
}

Tween TweenColor(Ref<Drawable> drawable, Color to, float seconds) {
  return MoveComponent(drawable, &Drawable::color, &Drawable::SetColor, to, seconds);
}

Tween TweenAlpha(Ref<Drawable> drawable, float to, float seconds) {
  return MoveComponent(drawable, &Drawable::Alpha, &Drawable::SetAlpha, to, seconds);
}

Tween TweenAlpha(Ref<FadeGroup> group, float to, float seconds) {
  return MoveComponent(group, &FadeGroup::Alpha, &FadeGroup::SetAlpha, to, seconds);
}

Tween TweenFill(Ref<Image> image, float to, float seconds) {
  return MoveComponent(image, &Image::FillAmount, &Image::SetFillAmount, to, seconds);
}

Tween PunchPosition(Tweened object, Vector2 punch, float seconds, PunchStyle style) {
  return Punch(object, Wobble::Kind::Position, punch, seconds, style);
}

Tween PunchScale(Tweened object, Vector2 punch, float seconds, PunchStyle style) {
  return Punch(object, Wobble::Kind::Scale, punch, seconds, style);
}

Tween PunchScale(Tweened object, float punch, float seconds, PunchStyle style) {
  return PunchScale(object, {punch, punch}, seconds, style);
}

Tween PunchRotation(Tweened object, float degrees, float seconds, PunchStyle style) {
  // The degrees travel in X, the only part that a rotation takes.
  return Punch(object, Wobble::Kind::Rotation, {degrees, 0}, seconds, style);
}

Tween ShakePosition(Tweened object, float strength, float seconds, ShakeStyle style) {
  return Shake(object, Wobble::Kind::Position, strength, seconds, style);
}

// X and Y get the cosine and sine of one random angle, so the two sides change by different
// amounts and the shape is distorted, not just made larger and smaller.
Tween ShakeScale(Tweened object, float strength, float seconds, ShakeStyle style) {
  return Shake(object, Wobble::Kind::Scale, strength, seconds, style);
}

Tween ShakeRotation(Tweened object, float degrees, float seconds, ShakeStyle style) {
  return Shake(object, Wobble::Kind::Rotation, degrees, seconds, style);
}

}  // namespace Engine
