/*
 * Times a hold with a routine: the first finger starts Hold, which checks every frame that a
 * finger is still down, and IsHolding is simply whether it runs.
 */
#include "engine/Interface/PressAndHold.h"

#include "engine/Core/Guarded.h"
#include "engine/Interface/Button.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<PressAndHold> RegisteredPressAndHold;

double PressAndHold::SecondsHeld() const {
  return IsHolding() ? Clock::Current().RealTime() - _startTime : 0;
}

void PressAndHold::Disabled() {
  _holding.Stop();
  _held.Clear();
}

void PressAndHold::OnPointerDown(Pointer& pointer) {
  if (!IsInteractable()) return;
  _held.Add(pointer);
  // A further finger joins the hold and does not set its time back.
  if (IsHolding()) return;
  _startTime = Clock::Current().RealTime();
  _holding = StartRoutine(Hold());
}

void PressAndHold::Fields(FieldList& f) {
  f("repeat", _repeat);
  f("firstDelay", FirstDelay);
  f("period", Period);
}

bool PressAndHold::IsInteractable() const {
  const Ref<Button> button = FindOn<Button>(Object());
  return !button || button->IsInteractable();
}

Routine<> PressAndHold::Hold() {
  const auto place = [this] { return Describe(*this) + ", repeat"; };
  double due = FirstDelay;
  while (true) {
    co_await NextFrame();
    if (!_held.IsHeld() || !IsInteractable()) break;
    if (!(Period > 0) || SecondsHeld() < due) continue;
    due += Period;
    // With a delay of 0.4 and a period of 0.1, a first frame that ends at 0.95 repeats once and
    // sets the next for 1.05.
    if (due <= SecondsHeld()) due = SecondsHeld() + Period;
    Guarded(place, [this] { _repeat.Invoke(); });
    Guarded(place, [this] { OnRepeat.Raise(); });
  }
  // A finger still down after the button was barred must not count in the next hold.
  _held.Clear();
}

}  // namespace Engine
