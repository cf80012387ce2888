#pragma once

#include "engine/Interface/Button.h"

namespace Engine {

// A button that each click switches on or off, and that shows one of two objects for it.
class Toggle final : public Button {
 public:
  bool IsOn() const { return _isOn; }
  void SetOn(bool isOn);
  void SetOnWithoutNotifying(bool isOn);

  void Created() override { ShowState(); }
  void Fields(FieldList& f);

  // After the handler that its layout names.
  Event<bool> OnChanged;

 private:
  void Clicked() override { SetOn(!_isOn); }
  void ShowState();

  bool _isOn = false;
  Ref<SceneObject> _on;
  Ref<SceneObject> _off;
  Binding _changed;
};

}  // namespace Engine
