/*
 * Turns touches into clicks and lays the look of the control over its image and content.
 * OnPointerDown notes the finger in _held and starts FollowPress, which shows the look and drives
 * the squeeze frame by frame until no finger holds the button and the spring is at rest.
 * OnPointerUp denies the click to a finger that was not noted. ShowLook works the whole look out
 * again from the present state, so it can be called after whatever change.
 */
#include "engine/Interface/Button.h"

#include <cmath>

#include "engine/Drawing/FadeGroup.h"
#include "engine/Input/Delivery.h"
#include "engine/Input/EventSystem.h"
#include "engine/Interface/Image.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/Handler.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

constexpr float DisabledContentAlpha = 0.8f;

// Reaches its goal in a twentieth of a second, swings over it once and is at rest after a third.
struct Spring {
  // In radians a second, and the rate at which the swing dies away.
  static constexpr float Frequency = 36;
  static constexpr float Decay = 14;

  // Solved exactly, so that a long frame cannot throw it off.
  void Advance(float goal, float seconds) {
    const float distance = Value - goal;
    // Makes the curve set out at the present Speed: its slope at time zero is Frequency * swing -
    // Decay * distance.
    const float swing = (Speed + Decay * distance) / Frequency;
    const float fade = std::exp(-Decay * seconds);
    const float cosine = std::cos(Frequency * seconds);
    const float sine = std::sin(Frequency * seconds);
    Value = goal + fade * (distance * cosine + swing * sine);
    // The derivative of the line above, so that the next frame carries on without a jump in speed.
    Speed = fade * (Speed * cosine - (Frequency * distance + Decay * swing) * sine);
    // Both must be small, since a swing passes its goal at speed. FollowPress waits for the exact
    // goal.
    if (std::abs(Value - goal) < 0.001f && std::abs(Speed) < 0.02f) *this = {goal, 0};
  }

  float Value = 1;
  float Speed = 0;
};

}  // namespace

const ComponentRegistration<Button> RegisteredButton;

Ref<Button> Button::Of(SceneObject& element) {
  const Ref<SceneObject> target = Delivery::FindTarget<Button>(element);
  return target ? FindOn<Button>(*target) : nullptr;
}

void Button::SetInteractable(bool isInteractable) {
  if (std::exchange(_isInteractable, isInteractable) != isInteractable) ShowLook();
}

void Button::ShowAnew() {
  _timeShown = Platform::Current().RealTime();
  _isGivenAnew = true;
}

bool Button::Calls(std::string_view handler) const {
  return _click.handler && _click.handler->Name() == handler;
}

Ref<Image> Button::Graphic() const { return _graphic ? _graphic : FindOn<Image>(Object()); }

void Button::SetGraphic(Ref<Image> graphic) {
  if (graphic == _graphic) return;
  if (const Ref<Image> former = Graphic()) {
    former->SetLook(nullptr, {});
    const Ref<TouchRelay> relay = FindOn<TouchRelay>(former->Object());
    // Another button may have claimed the image since, and keeps it.
    if (relay && relay->Control.Get() == this) relay->Control = nullptr;
  }
  _graphic = graphic;
  if (IsRunning()) ClaimGraphic();
  ShowLook();
}

void Button::SetPressedSprite(const Sprite* sprite) {
  if (std::exchange(_pressedSprite, sprite) != sprite) ShowLook();
}

void Button::Click() {
  if (!IsRunning() || !_isInteractable) return;
  const auto place = [this] { return Describe(*this) + ", click"; };
  Guarded(place, [this] { OnAnyClick.Raise(*this); });
  Guarded(place, [this] { Clicked(); });
  Guarded(place, [this] { _click.Invoke(); });
  Guarded(place, [this] { OnClick.Raise(); });
}

void Button::Enabled() {
  ClaimGraphic();
  ShowLook();
  // A screen that hides and shows it within one frame, as it refreshes, shows nothing new and takes no press
  // away.
  if (_frameHidden != Clock::Current().Frame()) {
    _timeShown = Platform::Current().RealTime();
    _isGivenAnew = false;
  }
  // Disabled stops the routine but leaves _held alone, so a finger may still be down on it.
  if (IsPressed()) _following = StartRoutine(FollowPress());
}

void Button::Disabled() {
  _frameHidden = Clock::Current().Frame();
  _following.Stop();
  // Stopped in mid-swing, the routine would leave its last squeeze behind.
  transform().SetSqueeze(1);
  ShowLook();
}

void Button::OnPointerDown(Pointer& pointer) {
  if (!_isInteractable) return;
  if (!EventSystem::Current().Module().MayAnswer(*this, pointer)) {
    // A finger that taps on without a pause still means what was there before.
    if (_isGivenAnew) ShowAnew();
    return;
  }
  _isGivenAnew = false;
  _held.Add(pointer);
  // A press during the last swing joins the running routine, so the spring goes on from where it
  // is.
  if (!_following.IsRunning()) _following = StartRoutine(FollowPress());
}

void Button::OnPointerUp(Pointer& pointer) {
  // The press was refused when the finger came down, or dropped by FollowPress, so its release
  // must not click. A click meant for another object is left alone.
  if (!_held.Remove(pointer) && pointer.ClickTarget.Get() == &Object()) pointer.IsEligibleForClick = false;
}

void Button::Fields(FieldList& f) {
  using enum FieldOption;
  f("click", _click);
  f("interactable", _isInteractable);
  f("answersAtOnce", _answersAtOnce);
  f("graphic", _graphic, MayBeAbsent);
  f("pressedSprite", _pressedSprite);
  f("disabledSprite", _disabledSprite);
  f("disabledTint", _disabledTint);
  f("content", _content, MayBeAbsent);
  f("pressedOffset", _pressedOffset);
  f("pressedScale", _pressedScale);
}

void Button::ClaimGraphic() {
  if (!_graphic) return;
  _graphic->TakesTouches = true;
  if (!_graphic->Object().IsWithin(Object())) FindOrAdd<TouchRelay>(_graphic->Object()).Control = this;
}

void Button::ShowLook() {
  const bool looksPressed = LooksPressed();
  if (const Ref<Image> graphic = Graphic()) {
    if (_isInteractable) {
      // No sprite and the default tint let the image show its own again.
      graphic->SetLook(looksPressed ? _pressedSprite : nullptr, {});
    } else {
      graphic->SetLook(_disabledSprite, _disabledTint);
    }
  }
  if (!_content) return;
  _content->transform().SetNudge({0, looksPressed ? -_pressedOffset : 0});
  if (const Ref<FadeGroup> fade = FindOn<FadeGroup>(*_content)) {
    fade->SetAlpha(_isInteractable ? 1 : DisabledContentAlpha);
  }
}

Routine<> Button::FollowPress() {
  Spring squeeze;
  while (true) {
    // Otherwise a finger still down would press the button again as soon as it became
    // interactable.
    if (!_isInteractable) _held.Clear();
    // A finger that slides off or back changes the look without a call here, so it is shown anew
    // each frame.
    ShowLook();
    squeeze.Advance(LooksPressed() ? _pressedScale : 1, Clock::Current().FrameSeconds());
    transform().SetSqueeze(squeeze.Value);
    if (!IsPressed() && squeeze.Value == 1) break;
    co_await NextFrame();
  }
}

}  // namespace Engine
