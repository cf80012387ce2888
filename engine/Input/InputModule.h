#pragma once

namespace Engine {

struct Pointer;

// Decides what of a frame's input reaches the interface. This one lets everything through.
class InputModule {
 public:
  virtual ~InputModule() = default;

  // Once a frame: the three steps below, in their order.
  virtual void Process();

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
