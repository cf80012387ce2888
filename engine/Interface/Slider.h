#pragma once

#include "engine/Core/Event.h"
#include "engine/Input/Handlers.h"
#include "engine/Scene/Binding.h"

namespace Engine {

// A number within a range, set by a tap or a drag along a level track. The track is the rectangle of the
// handle's parent, or without a handle its own.
class Slider final : public Component, public PressHandler, public DragHandler {
 public:
  float Minimum() const { return _minimum; }
  float Maximum() const { return _maximum; }
  void SetRange(float minimum, float maximum);
  float Value() const { return Fit(_value); }
  // Kept within the range. A change is told of just like the player's.
  void SetValue(float value);
  // From 0 at the minimum to 1 at the maximum.
  float Share() const;

  void Created() override { ShowValue(); }
  void OnPointerDown(Pointer& pointer) override;
  void OnDrag(Pointer& pointer) override;
  void Fields(FieldList& f);

  bool IsInteractable = true;
  // After the handler that its layout names.
  Event<float> OnChanged;

 private:
  float Fit(float value) const;
  float ShareUnder(const Pointer& pointer) const;
  void ShowValue();
  void Notify();

  float _minimum = 0;
  float _maximum = 1;
  bool _wholeNumbers = false;
  float _value = 0;
  Ref<Image> _fill;
  Ref<SceneObject> _handle;
  Binding _changed;
  // As a share of the track: a handle that is taken off its middle does not jump.
  float _grip = 0;
};

}  // namespace Engine
