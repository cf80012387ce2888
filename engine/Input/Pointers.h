#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/Input/Pointer.h"

namespace Engine {

// Turns touches into presses, clicks and drags of the elements under them.
class Pointers {
 public:
  // In pixels: how far a finger travels before it drags.
  static float DragThreshold();

  // The touch's pointer with its place and hit brought up to date. No handler is called.
  Pointer& Locate(const Touch& touch);
  // Calls the handlers for what the located pointer did in this frame.
  void Dispatch(Pointer& pointer);
  // Forgets the pointers whose touches are over. One whose release was not dispatched is canceled.
  void DropEnded();
  void CancelAll();

 private:
  void Drag(Pointer& pointer);
  void Release(Pointer& pointer);
  bool IsBeingDragged(Ref<SceneObject> object) const;

  std::vector<std::unique_ptr<Pointer>> _pointers;
  std::int64_t _lastClickFrame = -1;
};

}  // namespace Engine
