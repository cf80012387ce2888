/*
 * Moves one animated property between a curve, its rest value and the object. Resolve must have
 * succeeded before anything is shown, since it finds the component that Read and Write go through.
 * Show and ShowRest first look for changes made by others, then hand a target to Blend, which
 * mixes and writes it. Three remembered values carry this: the rest, the last one written and the
 * start of the fade.
 */
#include "engine/Clips/Channel.h"

#include <cmath>

#include "engine/Drawing/FadeGroup.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

using Property = ClipProperty;

bool IsStepped(Property property) { return property == Property::Sprite || property == Property::Active; }

// These get a relative curve's value added; the others, such as scale and colour, are multiplied
// by it.
bool AddsToRest(Property property) {
  return property == Property::X || property == Property::Y || property == Property::Rotation ||
         property == Property::Width || property == Property::Height;
}

Color With(Color color, float Color::*part, float value) {
  color.*part = value;
  return color;
}

}  // namespace

template <class T>
bool Channel::Take(Holder holder) {
  // The holder is noted even when the component is missing, so that Resolve does not mistake the
  // channel for one that needs only the transform.
  _holder = holder;
  _component = FindOn<T>(*_object);
  return static_cast<bool>(_component);
}

template <class T>
T& Channel::As() const {
  // The cast is unchecked: T must fit the holder that Take noted.
  return static_cast<T&>(*_component);
}

bool Channel::Resolve(SceneObject& root) {
  if (_object && (_holder == Holder::Transform || _component)) return true;
  _object = FindChild(root, _path);
  if (!_object || !FindHolder()) return false;
  // A newly found object starts with its present value as its rest, so nothing of an earlier
  // object carries over.
  _rest = _written = _fadeStart = Read();
  return true;
}

void Channel::Show(const ClipTrack& track, float time, float weight) {
  // This has to come first, because a relative value builds on the rest that it may move.
  NoticeOutsideChange();
  _isDriven = true;
  Value value{IsStepped(_property) ? track.curve.EvaluateStepped(time) : track.curve.Evaluate(time)};
  if (_property == Property::Sprite) {
    // For sprites the curve's number is an index into the track's list.
    value = {.sprite = track.Sprites[static_cast<std::size_t>(value.Number)]};
  } else if (track.IsRelative) {
    // A rest X of 100 and a curve at 20 give 120; a rest scale of 2 and a curve at 1.5 give 3.
    value.Number = AddsToRest(_property) ? _rest.Number + value.Number : _rest.Number * value.Number;
  }
  Blend(value, weight);
}

void Channel::ShowRest(float weight) {
  NoticeOutsideChange();
  // The channel counts as driven until the rest is shown at full weight.
  _isDriven = weight < 1;
  Blend(_rest, weight);
}

bool Channel::FindHolder() {
  switch (_property) {
    case Property::Alpha:
      // A fade group is preferred for Alpha, while Opacity goes to the drawable even where there
      // is a group.
      return Take<FadeGroup>(Holder::FadeGroup) || Take<Drawable>(Holder::Drawable);
    case Property::Red:
    case Property::Green:
    case Property::Blue:
    case Property::Opacity:
      return Take<Drawable>(Holder::Drawable);
    case Property::Fill:
      return Take<Image>(Holder::Image);
    case Property::Sprite:
      return Take<Image>(Holder::Image) || Take<SpriteRenderer>(Holder::SpriteRenderer);
    default:
      return true;
  }
}

// Whoever else sets the property moves the rest pose: a pooled object is put in a new place, say.
void Channel::NoticeOutsideChange() {
  const Value current = Read();
  // If X was last written as 120 and the game sets 300, then 300 becomes the rest, and a relative
  // curve at 20 next gives 320. Read must return exactly what Write stored, or the channel would
  // take its own value for a change from outside.
  if (current != _written) _rest = _written = _fadeStart = current;
}

void Channel::Blend(Value value, float weight) {
  // Stepped properties cannot be mixed and switch at once, whatever the weight.
  if (weight < 1 && !IsStepped(_property)) {
    float way = value.Number - _fadeStart.Number;
    // Turns the shorter way: from 350 to 10 is 20 degrees rather than -340, so a weight of 0.25
    // gives -5, the same angle as 355.
    if (_property == Property::Rotation) way = std::remainder(way, 360.0f);
    value.Number -= way * (1 - weight);
  }
  // Limited before it is remembered, so an overshoot to 1.05 is both written and compared as 1.
  if (_property == Property::Fill) value.Number = std::clamp(value.Number, 0.0f, 1.0f);
  // An unchanged value is not written again. The new one is remembered before the write, which may
  // run game code.
  if (std::exchange(_written, value) != value) Write(value);
}

Channel::Value Channel::Read() const {
  const Transform& transform = _object->transform();
  switch (_property) {
    case Property::X:
      return {transform.AnchoredPosition().X};
    case Property::Y:
      return {transform.AnchoredPosition().Y};
    case Property::Rotation:
      return {transform.Rotation()};
    case Property::ScaleX:
      return {transform.Scale().X};
    case Property::ScaleY:
      return {transform.Scale().Y};
    case Property::Width:
      return {transform.ExtraSize().X};
    case Property::Height:
      return {transform.ExtraSize().Y};
    case Property::Alpha:
    case Property::Opacity:
      // Opacity is never held by a fade group, so it reads the drawable.
      return {_holder == Holder::FadeGroup ? As<FadeGroup>().Alpha() : As<Drawable>().Alpha()};
    case Property::Red:
      return {As<Drawable>().color().R};
    case Property::Green:
      return {As<Drawable>().color().G};
    case Property::Blue:
      return {As<Drawable>().color().B};
    case Property::Fill:
      return {As<Image>().FillAmount()};
    case Property::Sprite:
      return {.sprite = _holder == Holder::Image ? As<Image>().sprite() : As<SpriteRenderer>().sprite()};
    case Property::Active:
      return {_object->IsActive() ? 1.0f : 0.0f};
  }
  return {};
}

// Setters that take a pair or a colour get the other parts as they stand now, so channels for X
// and Y, or for red and green, can drive one object without undoing each other.
void Channel::Write(Value value) const {
  Transform& transform = _object->transform();
  const float number = value.Number;
  switch (_property) {
    case Property::X:
      return transform.SetAnchoredPosition({number, transform.AnchoredPosition().Y});
    case Property::Y:
      return transform.SetAnchoredPosition({transform.AnchoredPosition().X, number});
    case Property::Rotation:
      return transform.SetRotation(number);
    case Property::ScaleX:
      return transform.SetScale({number, transform.Scale().Y});
    case Property::ScaleY:
      return transform.SetScale({transform.Scale().X, number});
    case Property::Width:
      return transform.SetExtraSize({number, transform.ExtraSize().Y});
    case Property::Height:
      return transform.SetExtraSize({transform.ExtraSize().X, number});
    case Property::Alpha:
    case Property::Opacity:
      if (_holder == Holder::FadeGroup) return As<FadeGroup>().SetAlpha(number);
      return As<Drawable>().SetAlpha(number);
    case Property::Red:
      return As<Drawable>().SetColor(With(As<Drawable>().color(), &Color::R, number));
    case Property::Green:
      return As<Drawable>().SetColor(With(As<Drawable>().color(), &Color::G, number));
    case Property::Blue:
      return As<Drawable>().SetColor(With(As<Drawable>().color(), &Color::B, number));
    case Property::Fill:
      return As<Image>().SetFillAmount(number);
    case Property::Sprite:
      if (_holder == Holder::Image) return As<Image>().SetSprite(value.sprite);
      return As<SpriteRenderer>().SetSprite(value.sprite);
    case Property::Active:
      // Any number but 0 switches the object on.
      return _object->SetActive(number != 0);
  }
}

}  // namespace Engine
