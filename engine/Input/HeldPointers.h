#pragma once

#include <algorithm>
#include <vector>

#include "engine/Input/Pointer.h"

namespace Engine {

// The fingers that hold a control down. One counts only while its press lasts, so the control cannot get
// stuck when the word of a release does not reach it.
class HeldPointers {
 public:
  bool IsHeld() const { return std::ranges::any_of(_pointers, IsDown); }
  // False while all of them have slid off.
  bool IsCovered() const {
    return std::ranges::any_of(
        _pointers, [](Ref<Pointer> pointer) { return IsDown(pointer) && pointer->IsOverPressed; });
  }

  void Add(Pointer& pointer) {
    std::erase_if(_pointers, [](Ref<Pointer> held) { return !IsDown(held); });
    _pointers.emplace_back(pointer);
  }
  // False when it was not among them.
  bool Remove(Pointer& pointer) { return std::erase(_pointers, Ref<Pointer>(pointer)) > 0; }
  void Clear() { _pointers.clear(); }

 private:
  static bool IsDown(Ref<Pointer> pointer) { return pointer && pointer->Pressed; }

  std::vector<Ref<Pointer>> _pointers;
};

}  // namespace Engine
