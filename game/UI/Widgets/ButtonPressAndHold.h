#pragma once

#include <limits>

#include "engine/Interface/Button.h"

namespace Tovra {

// A button that repeats an action while it is held, from the press on and ever faster. It still clicks on
// release: an owner that takes both ignores the click while IsHolding.
class ButtonPressAndHold final : public Engine::Button {
 public:
  bool IsHolding() const { return _timeStepIndex > 0; }
  // The real seconds between the last repeat and the next.
  float NextTriggerTime() const;

  void Enabled() override;
  void Disabled() override;
  void OnPointerDown(Engine::Pointer& pointer) override;
  void Fields(Engine::FieldList& f);

  // After the handler that its layout names as `hold`.
  Engine::Event<> OnHoldTriggered;

 private:
  Engine::Routine<> Repeat();

  Engine::Binding _hold;
  // The first repeat comes a step after the press, so that a tap is only a click.
  bool _waitsFirst = false;
  Engine::RoutineHandle _repeating;
  int _timeStepIndex = 0;
  double _timeLastTriggered = -std::numeric_limits<double>::infinity();
};

}  // namespace Tovra
