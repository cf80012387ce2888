/*
 * Turns a press or a drag into a share of the track and the share into a number between the
 * limits. SetValue and SetRange fit and store that number, then move the fill and the handle, and
 * only then tell the bound handler and the listeners. Value fits again on each read, since a
 * layout can write an unfitted number straight into the field.
 */
#include "engine/Interface/Slider.h"

#include <cmath>

#include "engine/Input/Pointer.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Slider> RegisteredSlider;

void Slider::SetRange(float minimum, float maximum) {
  if (minimum == _minimum && maximum == _maximum) return;
  const float before = Value();
  _minimum = minimum;
  _maximum = maximum;
  _value = Fit(before);
  ShowValue();
  if (_value != before) Notify();
}

void Slider::SetValue(float value) {
  // Compared after fitting: with whole numbers, a drag from 3.2 to 3.4 stays at 3 and tells
  // nobody.
  if (Fit(value) == Value()) return;
  _value = Fit(value);
  ShowValue();
  Notify();
}

float Slider::Share() const { return _maximum > _minimum ? (Value() - _minimum) / (_maximum - _minimum) : 0; }

void Slider::OnPointerDown(Pointer& pointer) {
  const bool isOnHandle = _handle && pointer.Hit && pointer.Hit->IsWithin(*_handle);
  // A handle standing at 0.5 and taken at 0.53 gives a grip of 0.03, so a finger at 0.63 then
  // means 0.6. Off the handle there is no grip, and the value goes to the finger at once.
  _grip = isOnHandle ? ShareUnder(pointer) - Share() : 0;
  if (!isOnHandle) OnDrag(pointer);
}

void Slider::OnDrag(Pointer& pointer) {
  if (IsInteractable) SetValue(std::lerp(_minimum, _maximum, ShareUnder(pointer) - _grip));
}

void Slider::Fields(FieldList& f) {
  using enum FieldOption;
  f("minimum", _minimum);
  f("maximum", _maximum);
  f("wholeNumbers", _wholeNumbers);
  f("value", _value);
  f("fill", _fill, MayBeAbsent);
  f("handle", _handle, MayBeAbsent);
  f("changed", _changed);
  f("interactable", IsInteractable);
}

// What is no number becomes the minimum.
float Slider::Fit(float value) const {
  // The order of the arguments matters: min and max return their first one when a comparison with
  // NaN fails.
  return std::max(_minimum, std::min(_wholeNumbers ? std::nearbyint(value) : value, _maximum));
}

float Slider::ShareUnder(const Pointer& pointer) const {
  const Transform& track = _handle && _handle->Parent() ? _handle->Parent()->transform() : transform();
  return track.Area().ShareOf(track.ToLocal(pointer.WorldPosition())).X;
}

void Slider::ShowValue() {
  if (_fill) _fill->SetFillAmount(Share());
  if (!_handle) return;
  Rect anchors = _handle->transform().Anchors();
  anchors.Min.X = anchors.Max.X = Share();
  _handle->transform().SetAnchors(anchors);
}

void Slider::Notify() {
  _changed.Invoke();
  OnChanged.Raise(_value);
}

}  // namespace Engine
