/*
 * Repeats an action while the button is pressed, by a routine that looks once a frame whether the
 * next step of time has passed. The count of repeats chooses the step and also tells IsHolding.
 */
#include "game/UI/Widgets/ButtonPressAndHold.h"

#include <algorithm>
#include <array>

#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ButtonPressAndHold> RegisteredButtonPressAndHold;

constexpr std::array TimeSteps{0.4f,   0.12f,  0.108f, 0.097f, 0.087f, 0.079f, 0.071f, 0.064f, 0.057f,
                               0.052f, 0.046f, 0.042f, 0.038f, 0.034f, 0.031f, 0.027f, 0.025f, 0.022f};

}  // namespace

float ButtonPressAndHold::NextTriggerTime() const {
  // The first step is 0.4 seconds, the one after the first repeat 0.12. From the seventeenth
  // repeat on it stays at 0.022.
  return TimeSteps[std::min<std::size_t>(_timeStepIndex, TimeSteps.size() - 1)];
}

void ButtonPressAndHold::Enabled() {
  Button::Enabled();
  // A screen that hides and shows it within one frame, as it refreshes, does not end the hold.
  _repeating = StartRoutine(Repeat());
}

void ButtonPressAndHold::Disabled() {
  Button::Disabled();
  // The count stays, so a button still pressed when enabled again goes on at the speed it had
  // reached.
  _repeating.Stop();
}

void ButtonPressAndHold::OnPointerDown(Engine::Pointer& pointer) {
  const bool wasPressed = IsPressed();
  Button::OnPointerDown(pointer);
  if (wasPressed || !IsPressed()) return;
  // The routine of the last press may not have noticed its release yet, and two would repeat side
  // by side.
  _repeating.Stop();
  _timeStepIndex = 0;
  if (_waitsFirst) _timeLastTriggered = Engine::Clock::Current().RealTime();
  _repeating = StartRoutine(Repeat());
}

void ButtonPressAndHold::Fields(Engine::FieldList& f) {
  Button::Fields(f);
  f("hold", _hold);
  f("waitsFirst", _waitsFirst);
}

Engine::Routine<> ButtonPressAndHold::Repeat() {
  const auto place = [this] { return Describe(*this) + ", hold"; };
  while (IsPressed()) {
    const double now = Engine::Clock::Current().RealTime();
    if (now - _timeLastTriggered >= NextTriggerTime()) {
      _timeStepIndex++;
      _timeLastTriggered = now;
      Engine::Guarded(place, [this] { _hold.Invoke(); });
      Engine::Guarded(place, [this] { OnHoldTriggered.Raise(); });
    }
    co_await Engine::NextFrame();
  }
  // Reached a frame after the release at the earliest, so the click of that release still finds
  // IsHolding true.
  _timeStepIndex = 0;
}

}  // namespace Tovra
