#pragma once

// What a component implements to hear of pointers. Only running components are called, so one that is
// switched off in the middle of a press or a drag hears no end of it.
namespace Engine {

struct Pointer;

class PressHandler {
 public:
  virtual ~PressHandler() = default;
  virtual void OnPointerDown(Pointer& pointer) = 0;
  // Before the click; also when the press is canceled or becomes a drag of something else.
  virtual void OnPointerUp(Pointer&) {}
};

class ClickHandler {
 public:
  virtual ~ClickHandler() = default;
  virtual void OnPointerClick(Pointer& pointer) = 0;
};

class HoverHandler {
 public:
  virtual ~HoverHandler() = default;
  virtual void OnPointerEnter(Pointer& pointer) = 0;
  virtual void OnPointerExit(Pointer& pointer) = 0;
};

// Dragged by one finger at a time.
class DragHandler {
 public:
  virtual ~DragHandler() = default;
  // A finger has come down on it, or on a button within it: a gliding list stops here.
  virtual void OnDragPossible(Pointer&) {}
  virtual void OnBeginDrag(Pointer&) {}
  // In every frame in which the finger has moved.
  virtual void OnDrag(Pointer& pointer) = 0;
  virtual void OnEndDrag(Pointer&) {}
};

class WheelHandler {
 public:
  virtual ~WheelHandler() = default;
  virtual void OnWheel(Pointer& pointer) = 0;
};

// Selected by a press on it, until the next press elsewhere.
class SelectionHandler {
 public:
  virtual ~SelectionHandler() = default;
  virtual void OnSelect() {}
  virtual void OnDeselect() {}
  virtual void OnUpdateSelected() {}
};

}  // namespace Engine
