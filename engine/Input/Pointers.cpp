/*
 * Keeps one pointer for each touch id and turns its phases into calls of press, click, hover, drag
 * and selection handlers. Locate must come before Dispatch, which relies on the hit found there.
 * The Began phase picks the targets, and later phases keep to those objects wherever the finger
 * goes. DropEnded closes the frame. EndPress and EndDrag clear the target they have told, so a
 * repeated call sends nothing.
 */
#include "engine/Input/Pointers.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Input/Delivery.h"
#include "engine/Input/EventSystem.h"
#include "engine/Platform/Platform.h"

namespace Engine {
namespace {

using Delivery::FindTarget;
using Delivery::Send;

// At a density of 320 this makes 16 pixels; at 100 it would make 5, and the least threshold of 8
// applies.
constexpr float DragThresholdInches = 0.05f;
constexpr float LeastDragThresholdPixels = 8;

template <class Handler>
bool IsWithinReach(Ref<SceneObject> object) {
  // A handler that has stopped running is out of reach, and so is one below a canvas that is
  // switched off, however far up.
  if (!object || !Delivery::Handles<Handler>(*object)) return false;
  for (; object; object = object->Parent()) {
    const Ref<Canvas> canvas = FindOn<Canvas>(*object);
    if (canvas && !canvas->IsEnabled()) return false;
  }
  return true;
}

// A pressed button that shrinks must not slip out from under a finger near its edge.
Ref<SceneObject> FindHit(const Pointer& pointer) {
  if (!pointer.Pressed) return EventSystem::Current().TopmostAt(pointer.Position);
  Transform& pressed = pointer.Pressed->transform();
  const float squeeze = pressed.Squeeze();
  // Full size for the hit test alone; the squeeze is put back right after it.
  pressed.SetSqueeze(1);
  const Ref<SceneObject> hit = EventSystem::Current().TopmostAt(pointer.Position);
  pressed.SetSqueeze(squeeze);
  return hit;
}

void Enter(Pointer& pointer, Ref<SceneObject> target) {
  if (target == pointer.Entered) return;
  // Entered already names the new target while the old one hears of the exit. A null target only
  // leaves.
  Send(std::exchange(pointer.Entered, target), &HoverHandler::OnPointerExit, pointer);
  Send(target, &HoverHandler::OnPointerEnter, pointer);
}

void Press(Pointer& pointer) {
  pointer.PressPosition = pointer.Position;
  // Each kind of handler is searched for separately: on a button in a list, the button can be
  // pressed while the list is what may be dragged. All targets are settled before the first
  // handler runs, so changes made by a handler do not redirect the press.
  pointer.Pressed = FindTarget<PressHandler>(pointer.Hit);
  pointer.ClickTarget = FindTarget<ClickHandler>(pointer.Hit);
  pointer.Dragged = FindTarget<DragHandler>(pointer.Hit);
  pointer.IsOverPressed = true;
  pointer.IsEligibleForClick = true;
  // Where nothing can be selected this passes null, which deselects the old object.
  EventSystem::Current().SetSelected(FindTarget<SelectionHandler>(pointer.Hit));
  Send(pointer.Pressed, &PressHandler::OnPointerDown, pointer);
  Send(pointer.Dragged, &DragHandler::OnDragPossible, pointer);
}

void EndPress(Pointer& pointer) {
  Send(pointer.Pressed, &PressHandler::OnPointerUp, pointer);
  pointer.Pressed = nullptr;
}

void EndDrag(Pointer& pointer) {
  if (pointer.IsDragging) Send(pointer.Dragged, &DragHandler::OnEndDrag, pointer);
  pointer.IsDragging = false;
  pointer.Dragged = nullptr;
}

void Cancel(Pointer& pointer) {
  // Set before the handlers run, so that OnPointerUp can tell a cancellation from a release.
  pointer.Phase = TouchPhase::Canceled;
  pointer.IsEligibleForClick = false;
  EndPress(pointer);
  EndDrag(pointer);
  Enter(pointer, nullptr);
}

void LetGoOfWhatIsOutOfReach(Pointer& pointer) {
  if (!IsWithinReach<ClickHandler>(pointer.ClickTarget)) pointer.IsEligibleForClick = false;
  if (!IsWithinReach<PressHandler>(pointer.Pressed)) EndPress(pointer);
  if (!IsWithinReach<DragHandler>(pointer.Dragged)) EndDrag(pointer);
}

}  // namespace

float Pointers::DragThreshold() {
  return std::max(DragThresholdInches * Platform::Current().ScreenDensity(), LeastDragThresholdPixels);
}

Pointer& Pointers::Locate(const Touch& touch) {
  auto found = std::ranges::find(_pointers, touch.Id, &Pointer::Id);
  // The pointers are held by unique_ptr, so references to them stay good while the list grows.
  if (found == _pointers.end()) found = _pointers.insert(found, std::make_unique<Pointer>());
  Pointer& pointer = **found;
  pointer.Id = touch.Id;
  pointer.Phase = touch.Phase;
  pointer.PressTime = touch.PressTime;
  pointer.Position = touch.Position;
  pointer.Movement = touch.Movement;
  pointer.IsUsed = false;
  // Needs the new position, and the pressed object of earlier frames, whose squeeze is lifted for
  // the test.
  pointer.Hit = FindHit(pointer);
  pointer.IsOverPressed = pointer.Pressed && FindTarget<PressHandler>(pointer.Hit) == pointer.Pressed;
  return pointer;
}

void Pointers::Dispatch(Pointer& pointer) {
  if (pointer.Phase == TouchPhase::Canceled) return Cancel(pointer);
  Enter(pointer, FindTarget<HoverHandler>(pointer.Hit));
  // The targets were chosen just now, so there is nothing to let go of or to drag yet.
  if (pointer.Phase == TouchPhase::Began) return Press(pointer);
  LetGoOfWhatIsOutOfReach(pointer);
  // Also in the frame of the release, which may hold all of a quick flick.
  Drag(pointer);
  if (pointer.Phase == TouchPhase::Ended) Release(pointer);
}

void Pointers::DropEnded() {
  const std::span<const Touch> touches = Platform::Current().Touches();
  // Backwards, so that an erased entry does not shift those still to be visited.
  for (std::size_t index = _pointers.size(); index-- > 0;) {
    const auto touch = std::ranges::find(touches, _pointers[index]->Id, &Touch::Id);
    if (touch != touches.end() && !touch->IsOver()) continue;
    // After a dispatched release the targets are already null, and this calls no handler.
    Cancel(*_pointers[index]);
    _pointers.erase(_pointers.begin() + static_cast<std::ptrdiff_t>(index));
  }
}

void Pointers::CancelAll() {
  // The list is emptied first, so handlers find no pointers in it. A finger that stays down gets a
  // new pointer later, but no new press.
  for (const std::unique_ptr<Pointer>& pointer : std::exchange(_pointers, {})) Cancel(*pointer);
}

void Pointers::Drag(Pointer& pointer) {
  if (!pointer.Dragged || pointer.Movement == Vector2{}) return;
  if (!pointer.IsDragging) {
    // Measured from the place of the press, not added up over frames: a finger that wanders and
    // returns does not drag.
    if ((pointer.Position - pointer.PressPosition).Length() < DragThreshold()) return;
    pointer.IsEligibleForClick = false;
    // A control that is both pressed and dragged keeps its press; a button in a list loses it to
    // the list.
    if (pointer.Pressed != pointer.Dragged) EndPress(pointer);
    // Another finger has the object. This one has lost its click, but asks again whenever it moves
    // and can take over once the other is done.
    if (IsBeingDragged(pointer.Dragged)) return;
    pointer.IsDragging = true;
    Send(pointer.Dragged, &DragHandler::OnBeginDrag, pointer);
  }
  Send(pointer.Dragged, &DragHandler::OnDrag, pointer);
}

void Pointers::Release(Pointer& pointer) {
  // Found before OnPointerUp runs, since that handler may change what lies under the finger.
  const bool isOverTarget =
      pointer.ClickTarget && FindTarget<ClickHandler>(pointer.Hit) == pointer.ClickTarget;
  EndPress(pointer);
  // One click a frame: a second one would act on a screen that the player has not seen yet.
  const std::int64_t frame = Clock::Current().Frame();
  // The exchange stands last, so a release that is no click does not use up the frame's click.
  if (isOverTarget && pointer.IsEligibleForClick && std::exchange(_lastClickFrame, frame) != frame) {
    Send(pointer.ClickTarget, &ClickHandler::OnPointerClick, pointer);
  }
  EndDrag(pointer);
  Enter(pointer, nullptr);
}

bool Pointers::IsBeingDragged(Ref<SceneObject> object) const {
  return std::ranges::any_of(_pointers, [&](const std::unique_ptr<Pointer>& pointer) {
    return pointer->IsDragging && pointer->Dragged == object;
  });
}

}  // namespace Engine
