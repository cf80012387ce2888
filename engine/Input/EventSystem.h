#pragma once

#include <vector>

#include "engine/Core/Sole.h"
#include "engine/Input/InputModule.h"
#include "engine/Input/Pointers.h"
#include "engine/Input/Wheel.h"

namespace Engine {

// Brings the player's touches and the wheel to the interface. All places are in pixels.
class EventSystem : public Sole<EventSystem> {
 public:
  // Replaces the hits by the elements that take touches there, the topmost first.
  void FindHits(Vector2 pixel, std::vector<Ref<SceneObject>>& hits);
  Ref<SceneObject> TopmostAt(Vector2 pixel);
  // Whether any finger of this frame is on an element, be input on or off.
  bool IsPointerOverInterface();

  bool IsEnabled() const { return _isEnabled; }
  // While it is off, presses and drags that were under way are canceled.
  void SetEnabled(bool isEnabled) { _isEnabled = isEnabled; }
  // The standard one serves while there is none, and again once this one is gone.
  void SetModule(Ref<InputModule> module) { _module = module; }
  InputModule& Module() { return _module ? *_module : _standardModule; }
  Ref<SceneObject> Selected() const { return _selected; }
  // What the wheel did in this frame. The arrow keys do the same to whatever lies in the middle of the
  // screen, unless they move a caret.
  Wheel wheel() const;
  void SetSelected(Ref<SceneObject> object);
  Pointers& pointers() { return _pointers; }

  void Run();

 private:
  bool _isEnabled = true;
  InputModule _standardModule;
  Ref<InputModule> _module;
  Ref<SceneObject> _selected;
  Pointers _pointers;
  std::vector<Ref<Drawable>> _drawables;
};

}  // namespace Engine
