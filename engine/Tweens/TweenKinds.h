#pragma once

#include "engine/Scene/Component.h"
#include "engine/Tweens/Tween.h"

// Every kind of tween. One on a scene object or on its component belongs to that object, so
// Tweens::Kill(object) ends them all. For a missing object or component the result is a tween that has ended.
namespace Engine {

// A scene object, given as itself or as one of its components.
struct Tweened {
  Tweened(SceneObject& object) : Object(&object) {}
  Tweened(const Component& component) : Object(&component.Object()) {}
  template <class T>
  Tweened(const Ref<T>& reference) : Object(reference ? Tweened(*reference).Object : nullptr) {}

  SceneObject* Object;
};

// Any float or double, through its setter. The second form reads the start value when its turn has come.
Tween TweenValue(const Mortal& owner, double from, double to, float seconds, std::function<void(double)> set,
                 std::source_location place = std::source_location::current());
Tween TweenValue(const Mortal& owner, std::function<double()> get, double to, float seconds,
                 std::function<void(double)> set,
                 std::source_location place = std::source_location::current());

// These three are in the parent's plane.
Tween TweenPosition(Tweened object, Vector2 to, float seconds);
Tween TweenX(Tweened object, float to, float seconds);
Tween TweenY(Tweened object, float to, float seconds);
Tween TweenAnchoredPosition(Tweened object, Vector2 to, float seconds);
Tween TweenWorldPosition(Tweened object, Vector2 to, float seconds);
Tween TweenScale(Tweened object, Vector2 to, float seconds);
Tween TweenScale(Tweened object, float to, float seconds);
// Through every degree in between, so from 0 to 360 is a whole turn.
Tween TweenRotation(Tweened object, float degrees, float seconds);
Tween TweenSize(Tweened object, Vector2 to, float seconds);
Tween TweenWidth(Tweened object, float to, float seconds);

Tween TweenColor(Ref<Drawable> drawable, Color to, float seconds);
Tween TweenAlpha(Ref<Drawable> drawable, float to, float seconds);
Tween TweenAlpha(Ref<FadeGroup> group, float to, float seconds);
Tween TweenFill(Ref<Image> image, float to, float seconds);

struct PunchStyle {
  // Swings a second. There are always two: out and back.
  int Vibrato = 10;
  // From 0 to 1: how far it swings to the other side.
  float Elasticity = 1;
};

// Out by that much, then ever less to and fro.
Tween PunchPosition(Tweened object, Vector2 punch, float seconds, PunchStyle style = {});
Tween PunchScale(Tweened object, Vector2 punch, float seconds, PunchStyle style = {});
Tween PunchScale(Tweened object, float punch, float seconds, PunchStyle style = {});
Tween PunchRotation(Tweened object, float degrees, float seconds, PunchStyle style = {});

struct ShakeStyle {
  // Swings a second. There are always two: out and back.
  int Vibrato = 10;
  // By how many degrees a swing may stray from going straight back.
  float Randomness = 90;
  bool FadesOut = true;
};

// In random directions, no further than the strength.
Tween ShakePosition(Tweened object, float strength, float seconds, ShakeStyle style = {});
Tween ShakeScale(Tweened object, float strength, float seconds, ShakeStyle style = {});
Tween ShakeRotation(Tweened object, float degrees, float seconds, ShakeStyle style = {});

}  // namespace Engine
