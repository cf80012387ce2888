/*
 * Keeps an on or off state and shows the object that belongs to it; SetOn also tells the bound
 * handler and then the listeners, after the objects have been switched.
 */
#include "engine/Interface/Toggle.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Toggle> RegisteredToggle;

void Toggle::SetOn(bool isOn) {
  if (isOn == _isOn) return;
  SetOnWithoutNotifying(isOn);
  _changed.Invoke();
  OnChanged.Raise(_isOn);
}

void Toggle::SetOnWithoutNotifying(bool isOn) {
  if (std::exchange(_isOn, isOn) != isOn) ShowState();
}

void Toggle::Fields(FieldList& f) {
  using enum FieldOption;
  // The button's own fields stay available to layouts.
  Button::Fields(f);
  f("isOn", _isOn);
  f("on", _on, MayBeAbsent);
  f("off", _off, MayBeAbsent);
  f("changed", _changed);
}

void Toggle::ShowState() {
  if (_on) _on->SetActive(_isOn);
  if (_off) _off->SetActive(!_isOn);
}

}  // namespace Engine
