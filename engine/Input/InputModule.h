#pragma once

namespace Engine {

class Button;
struct Pointer;

// Decides what of a frame's input reaches the interface. This one lets everything through.
class InputModule {
 public:
  virtual ~InputModule() = default;

  // Once a frame: the three steps below, in their order.
  virtual void Process();
  // Asked by a button for each press on it. One that is refused neither looks pressed nor clicks, but scrolls
  // what the button lies in.
  virtual bool MayAnswer(const Button&, const Pointer&) const { return true; }

 protected:
  // Asked in every frame for each pointer. No handler hears of a blocked one; if it is lifted while it is
  // blocked, its press is canceled.
  virtual bool IsBlocked(const Pointer&) const { return false; }

  void UpdateSelected();
  // True when a touch got through. Indirect touches never do.
  bool ProcessTouches();
  void ProcessWheel();
};

}  // namespace Engine
