#pragma once

#include <cstdint>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Input/Handlers.h"
#include "engine/Input/HeldPointers.h"
#include "engine/Math/Color.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Binding.h"

namespace Engine {

// Clicks when a finger that came down on it is lifted over it. Its looks are laid over its image and its
// transforms and change none of their own values.
class Button : public Component, public PressHandler, public ClickHandler {
 public:
  // The one that a touch on the element would press.
  static Ref<Button> Of(SceneObject& element);

  bool IsInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);
  // A finger came down on it and has not been lifted, even if it has slid off since.
  bool IsPressed() const { return IsRunning() && _isInteractable && _held.IsHeld(); }

  // Since when it can be seen to do what it does, in seconds of the platform's real time.
  double TimeShown() const { return _timeShown; }
  // Said by whoever gives it something else to do while it shows.
  void ShowAnew();
  // Until it takes a press.
  bool IsGivenAnew() const { return _isGivenAnew; }
  // Whether its layout says that a click calls a handler of this name.
  bool Calls(std::string_view handler) const;
  // Whether its layout says that a press may count before the player has read what it does.
  bool AnswersAtOnce() const { return _answersAtOnce; }

  // Unless another is set, the image of its own object. Touches on it go to the button wherever it stands.
  Ref<Image> Graphic() const;
  void SetGraphic(Ref<Image> graphic);
  void SetPressedSprite(const Sprite* sprite);

  // As if it were tapped: nothing happens unless it is running and interactable.
  void Click();

  void Enabled() override;
  void Started() override { ShowLook(); }
  void Disabled() override;
  void OnPointerDown(Pointer& pointer) override;
  void OnPointerUp(Pointer& pointer) override;
  void OnPointerClick(Pointer&) override { Click(); }
  void Fields(FieldList& f);

  // After the handler that its layout names.
  Event<> OnClick;
  // Before all that the click does.
  static inline Event<Button&> OnAnyClick;

 protected:
  // Before the handler and the listeners.
  virtual void Clicked() {}

 private:
  bool LooksPressed() const { return IsPressed() && _held.IsCovered(); }
  void ClaimGraphic();
  void ShowLook();
  Routine<> FollowPress();

  Binding _click;
  bool _isInteractable = true;
  bool _answersAtOnce = false;
  Ref<Image> _graphic;
  const Sprite* _pressedSprite = nullptr;
  const Sprite* _disabledSprite = nullptr;
  Color _disabledTint;
  Ref<SceneObject> _content;
  // Downwards.
  float _pressedOffset = 6;
  float _pressedScale = 1;
  double _timeShown = 0;
  // Something else to do, which nobody has pressed it for yet.
  bool _isGivenAnew = false;
  std::int64_t _frameHidden = -1;
  HeldPointers _held;
  RoutineHandle _following;
};

}  // namespace Engine
