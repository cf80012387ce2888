/*
 * Leads a frame's input to the handlers: first the selected object, then the touches, then the
 * wheel. Touches go through the event system's pointers, while the wheel gets a pointer of its own
 * that lasts for one call.
 */
#include "engine/Input/InputModule.h"

#include "engine/Input/Delivery.h"
#include "engine/Input/EventSystem.h"
#include "engine/Platform/Platform.h"

namespace Engine {

void InputModule::Process() {
  UpdateSelected();
  ProcessTouches();
  ProcessWheel();
}

void InputModule::UpdateSelected() {
  Delivery::Send(EventSystem::Current().Selected(), &SelectionHandler::OnUpdateSelected);
}

bool InputModule::ProcessTouches() {
  Pointers& pointers = EventSystem::Current().pointers();
  bool hasProcessed = false;
  for (const Touch& touch : Platform::Current().Touches()) {
    if (touch.Kind == TouchKind::Indirect) continue;
    // Located before the question, so that IsBlocked can judge by the current hit. A touch blocked
    // in its first frame gets no press later, as only the Began phase presses.
    Pointer& pointer = pointers.Locate(touch);
    if (IsBlocked(pointer)) continue;
    pointers.Dispatch(pointer);
    hasProcessed = true;
  }
  return hasProcessed;
}

void InputModule::ProcessWheel() {
  const Wheel wheel = EventSystem::Current().wheel();
  if (wheel.Movement == Vector2{}) return;
  Pointer pointer;
  pointer.Position = wheel.Position;
  pointer.Scroll = wheel.Movement;
  pointer.Hit = EventSystem::Current().TopmostAt(wheel.Position);
  if (IsBlocked(pointer)) return;
  Delivery::Send(Delivery::FindTarget<WheelHandler>(pointer.Hit), &WheelHandler::OnWheel, pointer);
}

}  // namespace Engine
