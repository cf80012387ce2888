/*
 * Turns the platform's touches into calls on floor objects, camera drags and wheel scrolling. Step
 * first holds touches back for an open popup or one that has just closed, then reports those that
 * nothing covers to the objects beneath. The first touch also drives a state that goes from
 * TouchStart to Scrolling and back to None, and ends in a tap if the finger has not strayed.
 * DidScrollLastTouch outlives the touch, so that others can tell a drag from a tap.
 */
#include "game/Input/TouchController.h"

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Drawing/View.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Input/EventSystem.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Input/TouchIndicator.h"
#include "game/Input/TouchableObject.h"
#include "game/Setting/DefaultSettings.h"
#include "game/UI/Popup/PopupController.h"

namespace Tovra {
namespace {

using Engine::Touch;
using Engine::TouchPhase;
using Engine::View::PixelToWorld;

const Engine::ComponentRegistration<TouchController> RegisteredTouchController;

// So that the tap which closes a screen does not fall through to the floor.
constexpr float SecondsAfterPopup = 0.1f;
constexpr float UnitsOfANotch = 240;

}  // namespace

std::span<const Touch> TouchController::GetTouches() { return Engine::Platform::Current().Touches(); }

Engine::Ref<TouchableObject> TouchController::GetTouchedObject(Engine::Vector2 worldPosition) {
  // Only the topmost collider is asked. If it belongs to no TouchableObject, nothing beneath it is
  // tried.
  const auto collider = Engine::BoxCollider::TopmostAt(worldPosition, TouchableObject::InteractableLayer);
  return collider ? Engine::FindAbove<TouchableObject>(collider->Object()) : nullptr;
}

void TouchController::Step() {
  const std::span<const Touch> touches = GetTouches();
  if (touches.empty()) {
    TouchInputState = InputStates::None;
    _isMeantForScreen = false;
    draggableCamera->Press(false);
    return FollowWheel();
  }

  LastTouch = touches.back();
  const Touch& leader = touches.front();
  if (PopupController::Instance() && PopupController::Instance()->IsPopupVisible()) {
    // A finger that was down when the popup came can neither tap nor scroll after it has gone,
    // since only a new press leaves None.
    TouchInputState = InputStates::None;
    return;
  }
  if (leader.Phase == TouchPhase::Began) {
    DidScrollLastTouch = false;
    // A press where a screen has just closed is held back until it has moved far enough to be a
    // drag.
    _isMeantForScreen =
        PopupController::Instance() &&
        PopupController::Instance()->HasJustClosed(leader.Position, PopupController::SecondsToReadAButton);
    // Needed here as well as in FollowLeader, which a press that is held back does not reach,
    // while HasLeftStart measures from this point.
    _touchStartScreenPosition = leader.Position;
  }
  if (_isMeantForScreen) {
    if (!HasLeftStart(leader)) return;
    // Not a second tap but a drag.
    _isMeantForScreen = false;
    // FollowLeader missed the beginning of this touch, so the state that Scroll starts from is set
    // here.
    TouchInputState = InputStates::TouchStart;
  }
  if (PopupController::Instance() && PopupController::Instance()->TimeSincePopupHidden() < SecondsAfterPopup)
    return;
  // A setting of 0 or less leaves the present value in force.
  if (defaultSettings().ScrollMoveDelta > 0) ScrollMoveDelta = defaultSettings().ScrollMoveDelta;

  const Cover cover = CoverAt(leader.Position);
  for (const Touch& touch : touches) {
    // The leader's cover is already known and is not looked up twice.
    if ((&touch == &leader ? cover : CoverAt(touch.Position)) == Cover::Nothing) Report(touch);
  }
  // A drag that is under way goes on across the HUD.
  if (cover == Cover::Interface && TouchInputState != InputStates::Scrolling) return;
  FollowLeader(leader, cover == Cover::Nothing);
  // This follows FollowLeader, which has set TouchStart for a new press and None for a finished
  // one, so a lifted finger no longer drags.
  if (touches.size() == 1 && !draggableCamera->IsHeld()) Scroll(leader);
}

void TouchController::Fields(Engine::FieldList& f) {
  f("ScrollMoveDelta", ScrollMoveDelta);
  f("DraggableCamera", draggableCamera);
}

// Takes the hits in the order given until one decides. Parts of touchable objects let the search
// go on, so Nothing means that only such parts, or no hits at all, were found.
TouchController::Cover TouchController::CoverAt(Engine::Vector2 pixel) {
  Engine::DrawOrder::Current().FindHits(PixelToWorld(pixel), _hits);
  for (const Engine::Ref<Engine::Drawable>& hit : _hits) {
    if (hit->Key().Layer > Engine::SortingLayer::Named("UI [World]")) return Cover::Interface;
    if (!Engine::FindAbove<TouchableObject>(hit->Object())) return Cover::FloorControl;
  }
  return Cover::Nothing;
}

// The threshold is in world units: with a delta of 10 and 2 pixels a unit, the finger must be at
// least 20 pixels from its start.
bool TouchController::HasLeftStart(const Touch& touch) const {
  return (touch.Position - _touchStartScreenPosition).Length() >=
         ScrollMoveDelta * Engine::View::PixelsPerUnit();
}

void TouchController::Report(const Touch& touch) {
  if (touch.Phase == TouchPhase::Canceled) return;
  const Engine::Ref<TouchableObject> object = GetTouchedObject(PixelToWorld(touch.Position));
  // Interact comes in every phase but Canceled, and on a new press it comes before TouchStarted.
  Call(object, &TouchableObject::Interact, "Interact", touch);
  if (touch.Phase == TouchPhase::Began) Call(object, &TouchableObject::TouchStarted, "TouchStarted", touch);
}

void TouchController::Call(Engine::Ref<TouchableObject> object, Hook hook, std::string_view name,
                           const Touch& touch) {
  if (!object) return;
  OnCall.Raise(*object, name);
  Engine::Guarded(name, [&] { ((*object).*hook)(touch); });
}

void TouchController::FollowLeader(const Touch& touch, bool reachesWorld) {
  const Engine::Vector2 position = PixelToWorld(touch.Position);
  if (touch.Phase == TouchPhase::Began) {
    _touchStartScreenPosition = touch.Position;
    _touchStartWorldPosition = position;
    TouchInputState = InputStates::TouchStart;
    TouchIndicator::ShowAtPosition(position);
  }
  if (!touch.IsOver()) return;

  // Reset before the returns below, so a touch that ends without a tap leaves no state behind.
  const InputStates state = std::exchange(TouchInputState, InputStates::None);
  if (state == InputStates::None || touch.Phase == TouchPhase::Canceled || !reachesWorld) return;
  // Even a still finger is Scrolling after its first frame, so the state alone does not rule out a
  // tap. DidScrollLastTouch also catches a finger that strayed and came back.
  if (state == InputStates::Scrolling && (DidScrollLastTouch || HasLeftStart(touch))) return;
  const Engine::Ref<TouchableObject> object = GetTouchedObject(position);
  // Press and release must meet the same object. If both meet none they are equal too, and Call
  // then does nothing.
  if (object == GetTouchedObject(_touchStartWorldPosition))
    Call(object, &TouchableObject::Tapped, "Tapped", touch);
}

void TouchController::Scroll(const Touch& touch) {
  if (TouchInputState == InputStates::Scrolling) {
    // Only x moves the camera: 30 pixels at 2 pixels a unit make 15 units.
    draggableCamera->Drag({touch.Movement.X / Engine::View::PixelsPerUnit(), 0},
                          Engine::Clock::Current().SmoothFrameSeconds());
    DidScrollLastTouch = DidScrollLastTouch || HasLeftStart(touch);
  } else if (TouchInputState == InputStates::TouchStart) {
    // The first frame only presses. Movement counts from the next one on.
    draggableCamera->Press(true);
    TouchInputState = InputStates::Scrolling;
  }
}

void TouchController::FollowWheel() {
  const Engine::Wheel wheel = Engine::EventSystem::Current().wheel();
  // Most wheels turn one way only.
  const float notches = wheel.Movement.X - wheel.Movement.Y;
  if (notches == 0 || draggableCamera->IsHeld() || CoverAt(wheel.Position) == Cover::Interface) return;
  if (PopupController::Instance() && PopupController::Instance()->IsPopupVisible()) return;
  // With X at 0 and Y at -2 there are 2 notches, which make 480 units.
  draggableCamera->Roll(notches * UnitsOfANotch);
}

}  // namespace Tovra
