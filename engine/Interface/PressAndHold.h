#pragma once

#include "engine/Core/Event.h"
#include "engine/Input/Handlers.h"
#include "engine/Input/HeldPointers.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Binding.h"

namespace Engine {

// Tells for how long its object has been held down, and can repeat an action meanwhile. Beside a button it
// holds only while that is interactable.
class PressAndHold final : public Component, public PressHandler {
 public:
  // These three still stand inside the click of the release.
  bool IsHolding() const { return _holding.IsRunning(); }
  // In real time.
  double SecondsHeld() const;

  void Disabled() override;
  void OnPointerDown(Pointer& pointer) override;
  void Fields(FieldList& f);

  // In real seconds. Without a period nothing repeats; a long frame makes one repeat.
  float FirstDelay = 0.4f;
  float Period = 0;
  // After the handler that its layout names.
  Event<> OnRepeat;

 private:
  bool IsInteractable() const;
  Routine<> Hold();

  Binding _repeat;
  HeldPointers _held;
  RoutineHandle _holding;
  double _startTime = 0;
};

}  // namespace Engine
